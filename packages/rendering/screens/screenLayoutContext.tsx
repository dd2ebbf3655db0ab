/*
 * Shares a screen's measurements and anchor point with the components inside it, and lets them
 * report changes back through the same context value. Class components or plain wrappers can take
 * it as a screenLayout prop from the consumer at the end.
 */
import { type ComponentType, createContext } from "react";

/**
 * Null stands for a measurement that nobody has provided, as in the default value below; the extra
 * offset is a plain number and starts at 0.
 */
export interface ScreenLayout {
  screenMarginTop: number | null;
  screenMarginBottom: number | null;
  screenHeight: number | null;
  screenWidth: number | null;
  componentAnchorPointY: number | null;
  componentAvailableWidth: number | null;
  extraAnchorPointYOffset: number;
}

export interface ScreenLayoutContextValue extends ScreenLayout {
  /** Whether the last anchor point that a screen reported lies below its top. */
  hasAnchorOffset: boolean;
  updateAnchorOffset: (offset: number) => void;
  /** Missing outside of the TV layout. */
  setScreenLayout?: (update: Partial<ScreenLayout>) => void;
}

export const ScreenLayoutContext = createContext<ScreenLayoutContextValue>({
  screenMarginTop: null,
  screenMarginBottom: null,
  screenHeight: null,
  screenWidth: null,
  componentAnchorPointY: null,
  componentAvailableWidth: null,
  extraAnchorPointYOffset: 0,
  hasAnchorOffset: false,
  // Does nothing by default, so a component outside a provider can call it without a check.
  updateAnchorOffset: () => {},
});

export const ScreenLayoutContextConsumer = <Props extends object>(
  Component: ComponentType<Props & { screenLayout: ScreenLayoutContextValue }>,
) =>
  function WithScreenLayout(props: Props) {
    return (
      <ScreenLayoutContext.Consumer>
        {(screenLayout) => <Component {...props} screenLayout={screenLayout} />}
      </ScreenLayoutContext.Consumer>
    );
  };
