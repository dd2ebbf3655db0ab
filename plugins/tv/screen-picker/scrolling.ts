import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import type { FocusableListHandle } from "@sunvale/rendering/focus/FocusableList";
import throttle from "lodash/throttle";
import type { RefObject } from "react";
import type { ScreenPickerConfiguration } from "./pickerConfiguration";

const INTERVAL = 50;

export interface ScrollTarget {
  index: number;
  /** Where in the free space the item goes: 0 at its start, 1 at its end. */
  viewPosition: number;
  viewOffset: number;
  animated: boolean;
}

/** Which entry stays in place in loop mode, while the others turn around it. */
export function anchorIndex(configuration: ScreenPickerConfiguration, count: number): number {
  const position = configuration.screen_picker_loop_item_position;
  const anchor = { center: Math.floor(count / 2), right: count - 2 }[String(position)] ?? 1;
  // A list of one entry has no neighbour to anchor.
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
  // The list counts the gutter behind an item as part of it.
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

/** At most one scroll in 50 ms, to where the last call wanted it. */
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
