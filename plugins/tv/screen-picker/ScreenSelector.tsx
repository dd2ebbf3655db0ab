/*
 * Draws the picker's menu as a focusable list and writes the viewer's choice to the selection
 * context. The entries are rid of repeats, and in an endless list rotated, once on the first
 * render; from then on the displayed list is the component's own state. In a plain list, focus
 * only scrolls and a press chooses. In an endless list, focus chooses as well unless a pointer
 * caused it, and choosing rotates the list to bring the entry to the anchor, after which an effect
 * scrolls.
 */
import { isEmptyOrNil } from "@sunvale/config/values/transforms";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { FocusableList, type FocusableListHandle } from "@sunvale/rendering/focus/FocusableList";
import { hasPointerFocus } from "@sunvale/rendering/focus/pointer";
import { useReadingOrder } from "@sunvale/rendering/focus/readingOrder";
import type { FocusNeighbours } from "@sunvale/rendering/model";
import { type ReactNode, useEffect, useMemo, useRef, useState } from "react";
import { ImageBackground, View } from "react-native";
import { useScreenPickerConfiguration } from "./pickerConfiguration";
import { useScreenPickerStyles } from "./pickerStyles";
import { Gutter, ScreenSelectorItem } from "./ScreenSelectorItem";
import { anchorIndex, scrollToSelectedIndex } from "./scrolling";
import { useScreenSelectionContext } from "./selection";

interface ScreenSelectorProps {
  entry: FeedEntry[];
  focused: boolean;
  parentFocus: FocusNeighbours;
  groupId: string;
}

export const generateFocusableId = (id: unknown) => `PickerItem.${id}`;
export const getId = ({ id }: FeedEntry) => String(id);

/** Rotates the list so that the item at one index moves to another. */
function turn<Item>(list: readonly Item[], from: number, to: number): readonly Item[] {
  const { length } = list;
  // Adding the length keeps the remainder from going negative: with five items, moving index 0 to
  // 2 gives (0 - 2 + 5) % 5 = 3, so the fourth item comes first and the old first one lands at 2.
  // An empty list gives NaN, which fails the test below, and is returned as it is.
  const start = (from - to + length) % length;
  return start > 0 ? [...list.slice(start), ...list.slice(0, start)] : list;
}

function ListFrame({ children }: { children: ReactNode }) {
  const { screen_picker_background_image: image } = useScreenPickerConfiguration();
  const { pickerListWrapper } = useScreenPickerStyles();
  if (isEmptyOrNil(image)) return <View style={pickerListWrapper}>{children}</View>;
  return (
    <ImageBackground source={{ uri: String(image) }} style={pickerListWrapper}>
      {children}
    </ImageBackground>
  );
}

export function ScreenSelector({ entry, focused, parentFocus, groupId }: ScreenSelectorProps) {
  const configuration = useScreenPickerConfiguration();
  const styles = useScreenPickerStyles();
  const { setSelectedEntry, selectedEntry } = useScreenSelectionContext();
  const outer = useReadingOrder(parentFocus);
  const list = useRef<FocusableListHandle>(null);

  const isHorizontal = configuration.screen_picker_type === "horizontal";
  const isLoop = Boolean(configuration.screen_picker_loop);
  // False in a plain list, so neither side matches below and the outer neighbours stay in force.
  // In an endless one, the side at which the chosen entry is held gets null in place of its outer
  // neighbour.
  const loopPosition = isLoop && configuration.screen_picker_loop_item_position;
  const flag = isHorizontal ? 0 : 1;
  // Gives -1 when the chosen entry is not among the choices; the initial rotation is then skipped.
  const indexIn = (choices: readonly FeedEntry[]) =>
    choices.findIndex(({ id }) => id === selectedEntry?.id);
  // The list keeps the entries that it was first drawn with, so nothing here may follow the feed's present ones.
  const [displayed, setDisplayed] = useState<readonly FeedEntry[]>(() => {
    // Keeps the first entry of each id, so a, b, a becomes a, b. The list needs this because the
    // id is also its key.
    const choices = entry.filter(({ id }, index) => index === entry.findIndex((e) => e.id === id));
    const chosen = indexIn(choices);
    return isLoop && chosen >= 0
      ? turn(choices, chosen, anchorIndex(configuration, choices.length))
      : choices;
  });
  const count = displayed.length;
  const anchor = anchorIndex(configuration, count);
  // In an endless list the chosen entry keeps its place, and the list rotates.
  const chosenIndex = isLoop ? anchor : indexIn(displayed);
  const scrollTo = useMemo(
    () => scrollToSelectedIndex(list, configuration, anchor, count),
    [configuration, anchor, count],
  );
  // Runs when scrollTo is replaced and on unmount, so that a scroll still waiting is not carried
  // out with an old anchor or count.
  useEffect(() => () => scrollTo.cancel(), [scrollTo]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: scrolls only after the list has rotated
  useEffect(() => {
    if (isLoop) scrollTo();
  }, [displayed, isLoop, scrollTo]);

  const choose = (item: FeedEntry, index: number) => {
    // The index must be that of the list now displayed. With five entries and the anchor at 2,
    // choosing index 3 makes the list start one entry later, which puts the chosen one at 2.
    if (isLoop) setDisplayed(turn(displayed, index, anchor));
    setSelectedEntry(item);
  };
  // In an endless list the scrolling is left to the effect above, since a scroll from here would
  // start before the rotated list is rendered.
  const onFocus = (item: FeedEntry, index: number) => {
    if (!isLoop) scrollTo(index, flag);
    // With a pointer, choosing on focus would move the list away from under it.
    else if (!hasPointerFocus()) choose(item, index);
  };
  return (
    <View style={styles.pickerWrapper} testID="screen_wrapper">
      <View style={styles.picker} testID="screen_selector">
        <ListFrame>
          <FocusableList
            contentContainerStyle={styles.listContentWrapper}
            data={displayed}
            extraData={useMemo(() => ({ chosenIndex }), [chosenIndex])}
            focused={focused}
            horizontal={isHorizontal}
            id={groupId}
            initialScrollIndex={chosenIndex}
            ItemSeparatorComponent={Gutter}
            keyExtractor={getId}
            loop={isLoop}
            nextFocusDown={outer.nextFocusDown}
            nextFocusLeft={loopPosition === "left" ? null : outer.nextFocusLeft}
            nextFocusRight={loopPosition === "right" ? null : outer.nextFocusRight}
            nextFocusUp={outer.nextFocusUp}
            onLayout={() => scrollTo(chosenIndex, flag)}
            onListElementFocus={(_element, { item, index }) => onFocus(item, index)}
            onListElementPress={(_element, { item, index }) => choose(item, index)}
            ref={list}
            renderItem={({ item, index, focused: isFocused }) => (
              <ScreenSelectorItem
                focused={isFocused}
                id={generateFocusableId(item.id)}
                item={item}
                selected={index === chosenIndex}
              />
            )}
            style={styles.listWrapper}
            withStateMemory={false}
          />
        </ListFrame>
      </View>
    </View>
  );
}
