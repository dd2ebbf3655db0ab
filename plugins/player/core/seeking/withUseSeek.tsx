/*
 * Wraps a component so that it gets the handlers of `useSeek` as `seekMethods`, while its own
 * `resetHUDTimer` prop is what a held jump calls.
 */
import type { ComponentType, FunctionComponent } from "react";
import { type SeekMethods, useSeek } from "./useSeek";

interface Seeking {
  seekMethods: SeekMethods;
  resetHUDTimer?: () => void;
}

/** For class components in controls from outside, which cannot call `useSeek`. */
export function withUseSeek<Props extends Seeking>(
  Component: ComponentType<Props>,
): FunctionComponent<Omit<Props, "seekMethods">> {
  function WithUseSeek(props: Omit<Props, "seekMethods">) {
    const seekMethods = useSeek(props.resetHUDTimer);
    // `seekMethods` comes after the spread, so it wins over a prop of that name that slips past
    // the types.
    return <Component {...(props as Props)} seekMethods={seekMethods} />;
  }
  WithUseSeek.displayName = "WithUseSeek";
  return WithUseSeek;
}
