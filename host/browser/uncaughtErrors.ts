/*
 * Passes errors and promise rejections that no code has handled to a listener, until it
 * unsubscribes.
 */
import type { UncaughtErrors } from "../contract";

export const uncaughtErrors: UncaughtErrors = {
  subscribe(listener) {
    // For scripts from other origins the browser may withhold the error object, which leaves only
    // the message.
    const hearError = ({ error, message }: ErrorEvent) => listener(error ?? message);
    const hearRejection = ({ reason }: PromiseRejectionEvent) => listener(reason);
    window.addEventListener("error", hearError);
    window.addEventListener("unhandledrejection", hearRejection);
    return () => {
      window.removeEventListener("error", hearError);
      window.removeEventListener("unhandledrejection", hearRejection);
    };
  },
};
