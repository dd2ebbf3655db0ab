import type { ComponentType, ReactNode } from "react";

/** The form in which action plugins offer their provider: each takes the rest of the chain. */
export const provideAround =
  (Provider: ComponentType<{ children?: ReactNode }>) =>
  (Inner: ComponentType<{ children?: ReactNode }>) =>
  ({ children }: { children?: ReactNode }) => (
    <Provider>
      <Inner>{children}</Inner>
    </Provider>
  );
