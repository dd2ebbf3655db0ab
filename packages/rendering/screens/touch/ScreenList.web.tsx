import { Fragment, type ReactElement } from "react";
import { ScrollView } from "react-native";
import type { ScreenListProps } from "./screenListProps";

/** The page scrolls by itself, so nothing is drawn while the thumb moves. */
export function ScreenList<Item>({
  data,
  getKey,
  draw,
  footer,
  drawnFirst: _,
  ...scrolling
}: ScreenListProps<Item>): ReactElement {
  return (
    <ScrollView {...scrolling}>
      {data.map((item, index) => (
        <Fragment key={getKey(item)}>{draw(item, index)}</Fragment>
      ))}
      {footer}
    </ScrollView>
  );
}
