/*
 * Shares the progress of hooks between the component that runs them and those that present them.
 * The provider holds the presented hook, a progress flag and one presentation mode, from which
 * both presentation flags are derived. Readers without a provider get empty values and setters
 * that do nothing.
 */
import { type ComponentType, createContext, type ReactNode, useMemo, useState } from "react";

/** The screen of a hook that is being presented: its route and its data. */
export interface PresentedHook {
  path: string | null;
  screenData: unknown;
  /** Ends the hooks, because another screen opens. */
  abandon?: () => void;
}

type Presentation = "background" | "fullScreen";

/**
 * One shared object, so resetting an already empty state leaves React nothing to redraw.
 */
const NOTHING: PresentedHook = { path: null, screenData: null };

const noop = () => {};

/** The progress of an entry's hooks that run outside of the app's navigation. */
export interface HookModalState {
  /**
   * Resetting clears only this hook: the progress flag and the presentation keep their values.
   */
  state: PresentedHook;
  setState(state: PresentedHook): void;
  resetState(): void;
  isHooksExecutionInProgress: boolean;
  setIsHooksExecutionInProgress(isInProgress: boolean): void;
  /**
   * Null without a provider; inside one it is a boolean, false until this presentation is chosen.
   */
  isRunningInBackground: boolean | null;
  setIsRunningInBackground(): void;
  isPresentationFullScreen: boolean | null;
  setIsPresentingFullScreen(): void;
}

const baseContext = createContext<HookModalState>({
  state: NOTHING,
  setState: noop,
  resetState: noop,
  isHooksExecutionInProgress: false,
  setIsHooksExecutionInProgress: noop,
  isRunningInBackground: null,
  setIsRunningInBackground: noop,
  isPresentationFullScreen: null,
  setIsPresentingFullScreen: noop,
});

function HookModalProvider({ children }: { children?: ReactNode }) {
  const [state, setState] = useState(NOTHING);
  const [isHooksExecutionInProgress, setIsHooksExecutionInProgress] = useState(false);
  // One value for both flags, so they cannot be true together: choosing one mode ends the other.
  // It is undefined until the first choice.
  const [presentation, setPresentation] = useState<Presentation>();
  // Readers are redrawn only when one of the three states changes, not whenever the provider is.
  const value = useMemo<HookModalState>(
    () => ({
      state,
      setState,
      resetState: () => setState(NOTHING),
      isHooksExecutionInProgress,
      setIsHooksExecutionInProgress,
      isRunningInBackground: presentation === "background",
      setIsRunningInBackground: () => setPresentation("background"),
      isPresentationFullScreen: presentation === "fullScreen",
      setIsPresentingFullScreen: () => setPresentation("fullScreen"),
    }),
    [state, isHooksExecutionInProgress, presentation],
  );
  // JSX takes a lowercase tag for a built-in element, so the context needs a capitalized name.
  const Context = baseContext;
  return <Context value={value}>{children}</Context>;
}

export const OrvoHookModalContext = {
  baseContext,
  withProvider:
    <Props extends object>(Component: ComponentType<Props>): ComponentType<Props> =>
    (props) => (
      <HookModalProvider>
        <Component {...props} />
      </HookModalProvider>
    ),
};
