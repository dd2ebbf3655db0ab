import "react-native";

// Devices have these, but the toolkit's own types leave them out.
declare global {
  interface Performance {
    now(): number;
  }
  var performance: Performance;
  function queueMicrotask(callback: () => void): void;
  function requestIdleCallback(callback: () => void, options?: { timeout?: number }): number;
  function cancelIdleCallback(request: number): void;
}

// The toolkit has these on televisions, but its own types for them do not reach its module.
declare module "react-native" {
  interface NativeMethods {
    requestTVFocus(): void;
  }
  interface ViewProps {
    /** Passes the focus on to the view inside that had it last, else to the first that can take it. */
    autoFocus?: boolean;
    trapFocusUp?: boolean;
    trapFocusDown?: boolean;
    trapFocusLeft?: boolean;
    trapFocusRight?: boolean;
  }
  export const TVEventControl: { enableTVMenuKey(): void };
  export const TVEventHandler: {
    addListener(listener: (event: { eventType: string; eventKeyAction?: number }) => void): void;
  };
}
