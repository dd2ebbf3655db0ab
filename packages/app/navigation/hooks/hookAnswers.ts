import type { HookResult } from "@sunvale/foundation/navigation/hookModel";

/** A hook that works unseen and stays silent must not hold the viewer back for longer than this. */
const SILENT_HOOK_TIMEOUT = 10_000;

export interface ExpectedAnswer {
  /** What the hook calls; only its first answer counts. */
  callback: (result: HookResult) => void;
  isOpen: () => boolean;
  /** From here on the viewer decides how long it takes. */
  waitForViewer: () => void;
}

export type HookAnswers = ReturnType<typeof createHookAnswers>;

/** Waits for the answers of one run's hooks. */
export function createHookAnswers() {
  const timers = new Set<ReturnType<typeof setTimeout>>();
  return {
    expect(onAnswer: (result: HookResult) => void, onSilence: () => void): ExpectedAnswer {
      let isOpen = true;
      const stopWaiting = () => {
        clearTimeout(timer);
        timers.delete(timer);
      };
      const timer = setTimeout(() => {
        stopWaiting();
        onSilence();
      }, SILENT_HOOK_TIMEOUT);
      timers.add(timer);
      return {
        callback(result) {
          if (!isOpen) return;
          isOpen = false;
          stopWaiting();
          onAnswer(result);
        },
        isOpen: () => isOpen,
        waitForViewer: stopWaiting,
      };
    },
    stop() {
      for (const timer of timers) clearTimeout(timer);
      timers.clear();
    },
  };
}
