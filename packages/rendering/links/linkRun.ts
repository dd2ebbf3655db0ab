import { deepLinkingLogger as logger } from "@sunvale/foundation/logging/loggers";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import { useEffect, useRef } from "react";
import type { LinkQuery } from "./linkUrls";

/** One step of navigation, which says when it is done. */
export type FinishStep = (done: () => void) => void;

export type Finish = (step?: FinishStep) => void;

export interface SchemeHandlerOptions {
  query: LinkQuery;
  url: string;
  onFinish: Finish;
}

export interface LinkRun {
  /** Ends the link, once. */
  finish: Finish;
  /** Ends a link that leads nowhere: the viewer gets the app back. */
  fail: (error: unknown) => void;
  /** From now on the link leads nowhere: the viewer gave up on it. */
  abandon: () => void;
}

export function createLinkRun({
  url,
  onFinish,
}: Pick<SchemeHandlerOptions, "url" | "onFinish">): LinkRun {
  let isOver = false;
  const warn = (error: unknown) =>
    logger.warning({ message: `unable to resolve ${url}: ${messageOf(error)}`, exception: error });
  /** A step that fails is over as well. */
  const take = async (step: FinishStep, done: () => void) => {
    try {
      await step(done);
    } catch (error) {
      warn(error);
      done();
    }
  };
  const finish: Finish = (step) => {
    if (isOver) return;
    isOver = true;
    onFinish(typeof step === "function" ? (done) => take(step, done) : undefined);
  };
  return {
    finish,
    fail(error) {
      warn(error);
      finish();
    },
    abandon() {
      isOver = true;
    },
  };
}

/** Handles a link once for each waiting view, however often that view is drawn, and until it goes away. */
export function useLinkRun(
  options: SchemeHandlerOptions,
  handle: (options: SchemeHandlerOptions, run: LinkRun) => void,
): void {
  const first = useRef({ options, handle });
  useEffect(() => {
    const { options: given, handle: start } = first.current;
    const run = createLinkRun(given);
    start(given, run);
    return run.abandon;
  }, []);
}

export const wait = (milliseconds = 200) =>
  new Promise<void>((resolve) => setTimeout(resolve, milliseconds));
