/*
 * Draws a row of dots for the places of a rail, with the active one in colours of its own. The
 * indexes are listed in drawing order, cut to a window that fits the width between the side
 * margins, and then drawn as dots with gutters between them. An index keeps its meaning as a place
 * in the whole list throughout, also after the list is reversed or cut.
 */
import { useDimensions } from "@sunvale/foundation/device/dimensions";
import { useIsRTL } from "@sunvale/foundation/localization/rightToLeft";
import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import { memo } from "react";
import { View, type ViewStyle } from "react-native";

/** The row of dots that shows the viewer's position in a rail. */
export interface IndicatorConfiguration {
  toggled: boolean;
  position: string;
  alignment: string;
  width: number;
  height: number;
  backgroundColorDefault: string;
  backgroundColorActive: string;
  borderColorDefault: string;
  borderColorActive: string;
  borderWidth: number;
  borderRadius: number;
  gutterWidth: number;
  marginTop: number;
  marginRight: number;
  marginBottom: number;
  marginLeft: number;
}

const ALIGNMENTS = new Map<string, ViewStyle["justifyContent"]>([
  ["left", "flex-start"],
  ["right", "flex-end"],
]);

export const mapAlignment = (alignment: string) => ALIGNMENTS.get(alignment) ?? "center";

/**
 * From right to left a count of 3 gives 2, 1, 0, so place 0 stands at the end of the array; isLast
 * depends on this order.
 */
export function makeList(count: number, isRTL: boolean): number[] {
  const indexes = Array.from({ length: count }, (_, index) => index);
  return isRTL ? indexes.reverse() : indexes;
}

/**
 * The index and count are those of the whole list. A window that stops short of the list's end
 * therefore keeps a gutter after its final dot.
 */
export const isLast = (index: number, count: number, isRTL: boolean) =>
  isRTL ? index <= 0 : index + 1 >= count;

/** As many dots as fit into the row; where some are left out, the active one is in the middle. */
export function dotsInRow(
  dots: number[],
  activeIndex: number,
  room: number,
  { width, gutterWidth }: Pick<IndicatorConfiguration, "width" | "gutterWidth">,
): number[] {
  // The gutter is counted for all dots, also for the one that ends the row.
  const most = Math.floor(room / (width + gutterWidth));
  // The position is looked up because a reversed list holds the active index elsewhere. An index
  // that is not found gives -1, and the window then starts at 0.
  const centred = dots.indexOf(activeIndex) - Math.floor(most / 2);
  // The window stays within the list: for place 299 of 300 with five dots, 297 is brought back to
  // 295. The outer limit of 0 comes last, since a list shorter than the window makes the
  // difference negative.
  const first = Math.max(0, Math.min(centred, dots.length - most));
  return dots.slice(first, first + most);
}

export function getIndicatorHeight({
  toggled,
  height,
  marginTop,
  marginBottom,
}: Pick<IndicatorConfiguration, "toggled" | "height" | "marginTop" | "marginBottom">): number {
  // Without a height the margins do not count either, so a hidden row takes no room at all.
  const size = toNumberWithDefaultZero(height);
  if (toggled !== true || size === 0) return 0;
  return toNumberWithDefaultZero(marginTop) + size + toNumberWithDefaultZero(marginBottom);
}

interface DotProps {
  isLast: boolean;
  isActive: boolean;
  configuration: IndicatorConfiguration;
}

/**
 * The comparison looks at isActive and isLast alone. When the active place moves, dots that stay
 * drawn are rendered again only if they gain or lose it; a new configuration object does not cause
 * that by itself.
 */
export const Dot = memo(
  function Dot({ isLast: endsRow, isActive, configuration }: DotProps) {
    const { width, height, borderRadius, borderWidth, gutterWidth } = configuration;
    const look = isActive
      ? {
          backgroundColor: configuration.backgroundColorActive,
          borderColor: configuration.borderColorActive,
        }
      : {
          backgroundColor: configuration.backgroundColorDefault,
          borderColor: configuration.borderColorDefault,
        };
    return (
      <>
        <View style={{ width, height, borderRadius, borderWidth, ...look }} />
        {!endsRow && <View style={{ width: gutterWidth }} />}
      </>
    );
  },
  (previous, next) => previous.isActive === next.isActive && previous.isLast === next.isLast,
);

/**
 * With "below" the row takes room in the layout. With other positions it lies over its parent,
 * held by the bottom and side margins, and marginTop has no part in it.
 */
function rowStyle(configuration: IndicatorConfiguration): ViewStyle {
  const { marginTop, marginRight, marginBottom, marginLeft } = configuration;
  const row: ViewStyle = {
    flexDirection: "row",
    justifyContent: mapAlignment(configuration.alignment),
  };
  return configuration.position === "below"
    ? { ...row, marginTop, marginRight, marginBottom, marginLeft }
    : { ...row, position: "absolute", bottom: marginBottom, left: marginLeft, right: marginRight };
}

export function Indicator({
  itemsCount,
  activeIndex,
  configuration,
}: {
  itemsCount: number;
  activeIndex: number;
  configuration: IndicatorConfiguration;
}) {
  const isRTL = useIsRTL();
  const room = useDimensions().width - configuration.marginLeft - configuration.marginRight;
  // This return stands after the hooks, which have to run in the same order on each render.
  if (itemsCount <= 0 || !configuration.toggled) return null;
  return (
    <View style={rowStyle(configuration)}>
      {dotsInRow(makeList(itemsCount, isRTL), activeIndex, room, configuration).map((index) => (
        <Dot
          configuration={configuration}
          isActive={index === activeIndex}
          isLast={isLast(index, itemsCount, isRTL)}
          key={index}
        />
      ))}
    </View>
  );
}
