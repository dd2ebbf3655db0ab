import { deepLinkingLogger as logger } from "@sunvale/foundation/logging/loggers";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import { useEffect, useRef } from "react";
import type { LinkQuery } from "./linkUrls";

/** One step of navigation, which calls `done` at its end. */
export type FinishStep = (done: () => void) => void;

export type Finish = (step?: FinishStep) => void;

export interface SchemeHandlerOptions {
  query: LinkQuery;
  url: string;
  /** Whether the link belongs to an entry of the app, to which Back then returns. */
  isOwn?: boolean;
  onFinish: Finish;
}

export interface LinkRun {
  /** Ends the link, once. */
  finish: Finish;
  /** Ends a link that cannot be opened, and returns to the app. */
  fail: (error: unknown) => void;
  /** Makes the link open nothing any more, because the viewer cancelled it. */
  abandon: () => void;
}

export function createLinkRun({
  url,
  onFinish,
}: Pick<SchemeHandlerOptions, "url" | "onFinish">): LinkRun {
  let isOver = false;
  const warn = (error: unknown) =>
    logger.warning({ message: `unable to resolve ${url}: ${messageOf(error)}`, exception: error });
  /** A step that fails has ended as well. */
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

/** Handles a link once for each waiting view, however often the view is drawn, and stops when the view is removed. */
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
