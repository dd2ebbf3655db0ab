import { deepLinkingLogger as logger } from "@sunvale/foundation/logging/loggers";
import type { FinishStep, SchemeHandlerOptions } from "./schemeHandlers";

/** The waiting view may be mounted anew while a link is handled, which must not start it again. */
const running = new Set<string>();

export type Finish = (step?: FinishStep) => void;

/** Starts a link, unless it runs already; what it gives ends the link, once. */
export function beginLink({
  url,
  onFinish,
}: Pick<SchemeHandlerOptions, "url" | "onFinish">): Finish | null {
  if (running.has(url)) return null;
  running.add(url);
  let isFinished = false;
  return (step) => {
    if (isFinished) return;
    isFinished = true;
    onFinish((done) => {
      const complete = () => {
        running.delete(url);
        done();
      };
      if (step) step(complete);
      else complete();
    });
  };
}

export const messageOf = (error: unknown) =>
  error instanceof Error ? error.message : String(error);

/** The step of a link that leads nowhere: it says so, and gives the app back. */
export const warnUnresolved =
  (url: string, error: unknown): FinishStep =>
  (done) => {
    logger.warning(`unable to resolve ${url}: ${messageOf(error)}`);
    done();
  };

export const wait = (milliseconds = 200) =>
  new Promise<void>((resolve) => setTimeout(resolve, milliseconds));
