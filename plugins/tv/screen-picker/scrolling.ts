import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import type { FocusableListHandle } from "@sunvale/rendering/focus/FocusableList";
import throttle from "lodash/throttle";
import type { RefObject } from "react";
import type { ScreenPickerConfiguration } from "./pickerConfiguration";

const INTERVAL = 50;

export interface ScrollTarget {
  index: number;
  /** The item's position in the visible part of the list: 0 for its start, 1 for its end. */
  viewPosition: number;
  viewOffset: number;
  animated: boolean;
}

/** The index that the chosen entry keeps in an endless list, while the others move around it. */
export function anchorIndex(configuration: ScreenPickerConfiguration, count: number): number {
  const position = configuration.screen_picker_loop_item_position;
  const anchor = { center: Math.floor(count / 2), right: count - 2 }[String(position)] ?? 1;
  // Keeps the index within short lists.
  return Math.max(0, Math.min(anchor, count - 1));
}

function loopTarget(configuration: ScreenPickerConfiguration, index: number): ScrollTarget {
  const size = (key: string) => toNumberWithDefaultZero(configuration[key]);
  const at = (viewPosition: number, viewOffset: number) => ({
    index,
    viewPosition,
    viewOffset,
    animated: false,
  });
  // The list includes the gutter after an item in the item's size.
  const gutter = size("screen_picker_horizontal_gutter");
  switch (configuration.screen_picker_loop_item_position) {
    case "left":
      return at(
        0,
        configuration.screen_picker_item_size === "fixed" ? size("component_padding_left") : 0,
      );
    case "center":
      return at(0.5, gutter / 2);
    case "right":
      return at(1, gutter - size("component_padding_right"));
    default:
      return at(0, 0);
  }
}

export function scrollTargets(
  configuration: ScreenPickerConfiguration,
  { anchor, count, index, flag }: { anchor: number; count: number; index: number; flag: number },
): ScrollTarget[] {
  const isHorizontal = configuration.screen_picker_type === "horizontal";
  const isLoop = Boolean(configuration.screen_picker_loop);
  const isAtEnd = index === 0 || index === count - 1;
  const plain = {
    index,
    viewPosition: flag === 0 ? 0 : 0.5,
    viewOffset:
      !isLoop && isHorizontal && isAtEnd
        ? toNumberWithDefaultZero(configuration.component_padding_left)
        : 0,
    animated: true,
  };
  const targets = isLoop
    ? [...(isHorizontal ? [] : [plain]), loopTarget(configuration, anchor)]
    : [plain];
  return targets.filter((target) => target.index >= 0 && target.index < count);
}

/** Scrolls at most once in 50 ms, to the target of the last call. */
export const scrollToSelectedIndex = (
  list: RefObject<FocusableListHandle | null>,
  configuration: ScreenPickerConfiguration,
  anchor: number,
  count: number,
) =>
  throttle(
    (index = 0, flag = 0) => {
      for (const target of scrollTargets(configuration, { anchor, count, index, flag })) {
        list.current?.scrollToIndex(target);
      }
    },
    INTERVAL,
    { leading: false, trailing: true },
  );
