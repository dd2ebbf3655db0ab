import { type ComponentType, createContext, type ReactNode, useContext, useState } from "react";

/**
 * How high the headers right above a child of a group are. The values are read when the focus moves, so a
 * change of them draws nothing again.
 */
export interface HeaderOffset {
  readonly headerOffset: number;
  setHeaderOffset(offset: number): void;
  readonly headerHeight: number;
  setHeaderHeight(height: number): void;
}

const noop = () => {};

export const HeaderOffsetContext = createContext<HeaderOffset>({
  headerOffset: 0,
  setHeaderOffset: noop,
  headerHeight: 0,
  setHeaderHeight: noop,
});

export function createHeaderOffset(): HeaderOffset {
  const values = { headerOffset: 0, headerHeight: 0 };
  return {
    get headerOffset() {
      return values.headerOffset;
    },
    setHeaderOffset(offset) {
      values.headerOffset = offset;
    },
    get headerHeight() {
      return values.headerHeight;
    },
    setHeaderHeight(height) {
      values.headerHeight = height;
    },
  };
}

export function Provider({ value, children }: { value?: HeaderOffset; children?: ReactNode }) {
  const [own] = useState(createHeaderOffset);
  return <HeaderOffsetContext value={value ?? own}>{children}</HeaderOffsetContext>;
}

export const withConsumer = <Props extends object>(
  Component: ComponentType<Props & HeaderOffset>,
) =>
  function WithHeaderOffset(props: Props) {
    return <Component {...props} {...useContext(HeaderOffsetContext)} />;
  };
