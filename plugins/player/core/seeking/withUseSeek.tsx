import type { ComponentType } from "react";
import { type SeekMethods, useSeek } from "./useSeek";

interface Given {
  resetHUDTimer?: () => void;
}

/** Hands the seek methods to a component that cannot use hooks. */
export const withUseSeek = <Props extends Given>(
  Component: ComponentType<Props & { seekMethods: SeekMethods }>,
) =>
  function WithUseSeek(props: Props) {
    return <Component {...props} seekMethods={useSeek(props.resetHUDTimer)} />;
  };
