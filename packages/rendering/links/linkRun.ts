import { deepLinkingLogger as logger } from "@sunvale/foundation/logging/loggers";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import { useEffect, useRef } from "react";
import type { FinishStep, SchemeHandlerOptions } from "./schemeHandlers";

export type Finish = (step?: FinishStep) => void;

export interface LinkRun {
  /** Ends the link, once. */
  finish: Finish;
  /** From now on the link leads nowhere: the viewer gave up on it. */
  abandon: () => void;
}

export function createLinkRun(onFinish: SchemeHandlerOptions["onFinish"]): LinkRun {
  let isOver = false;
  return {
    finish(step) {
      if (isOver) return;
      isOver = true;
      onFinish(step);
    },
    abandon() {
      isOver = true;
    },
  };
}

/** Handles a link once for each waiting view, however often that view is drawn, and until it goes away. */
export function useLinkRun(
  options: SchemeHandlerOptions,
  handle: (options: SchemeHandlerOptions, finish: Finish) => void,
): void {
  const first = useRef({ options, handle });
  useEffect(() => {
    const { options: given, handle: start } = first.current;
    const { finish, abandon } = createLinkRun(given.onFinish);
    start(given, finish);
    return abandon;
  }, []);
}

/** The step of a link that leads nowhere: it says so, and gives the app back. */
export const warnUnresolved =
  (url: string, error: unknown): FinishStep =>
  (done) => {
    logger.warning(`unable to resolve ${url}: ${messageOf(error)}`);
    done();
  };

export const wait = (milliseconds = 200) =>
  new Promise<void>((resolve) => setTimeout(resolve, milliseconds));
