import type { ComponentType, ReactNode } from "react";

/** Makes an action plugin's provider in the form that the app expects: a function that wraps the next component. */
export const provideAround =
  (Provider: ComponentType<{ children?: ReactNode }>) =>
  (Inner: ComponentType<{ children?: ReactNode }>) =>
  ({ children }: { children?: ReactNode }) => (
    <Provider>
      <Inner>{children}</Inner>
    </Provider>
  );
