import { isEmptyOrNil } from "@sunvale/config/values/transforms";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { FocusableList, type FocusableListHandle } from "@sunvale/rendering/focus/FocusableList";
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

/** Turns the list by one place, towards its start or its end. */
export function turn<Item>(list: readonly Item[], index: number, anchor: number): Item[] {
  const last = list.length - 1;
  return index <= anchor
    ? [...list.slice(last), ...list.slice(0, last)]
    : [...list.slice(1), ...list.slice(0, 1)];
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

/** The screens to choose from. */
export function ScreenSelector({ entry, focused, parentFocus, groupId }: ScreenSelectorProps) {
  const configuration = useScreenPickerConfiguration();
  const styles = useScreenPickerStyles();
  const { selectedEntry, setSelectedEntry, selectedEntryIndex } = useScreenSelectionContext();
  const outer = useReadingOrder(parentFocus);
  const [displayed, setDisplayed] = useState(entry);
  const list = useRef<FocusableListHandle>(null);

  const isHorizontal = configuration.screen_picker_type === "horizontal";
  const isLoop = Boolean(configuration.screen_picker_loop);
  const loopPosition = isLoop && configuration.screen_picker_loop_item_position;
  const flag = isHorizontal ? 0 : 1;
  const count = displayed.length;
  const anchor = anchorIndex(configuration, count);
  const scrollTo = useMemo(
    () => scrollToSelectedIndex(list, configuration, anchor, count),
    [configuration, anchor, count],
  );
  useEffect(() => () => scrollTo.cancel(), [scrollTo]);

  const onFocus = (index: number) => {
    if (!isLoop) {
      scrollTo(index, flag);
      return;
    }
    if (index !== anchor) {
      const turned = turn(displayed, index, anchor);
      setDisplayed(turned);
      const chosen = turned[anchor];
      if (chosen) setSelectedEntry(chosen);
    }
    scrollTo();
  };
  const selectedIndex = isLoop ? anchor : selectedEntryIndex;
  // A list that has turned holds the chosen entry at another place than the feed does.
  const entrance = displayed.findIndex(({ id }) => id === selectedEntry?.id);
  return (
    <View style={styles.pickerWrapper} testID="screen_wrapper">
      <View style={styles.picker} testID="screen_selector">
        <ListFrame>
          <FocusableList
            contentContainerStyle={styles.listContentWrapper}
            data={displayed}
            extraData={useMemo(() => ({ selectedIndex }), [selectedIndex])}
            focused={focused}
            horizontal={isHorizontal}
            id={groupId}
            initialScrollIndex={entrance}
            ItemSeparatorComponent={Gutter}
            keyExtractor={getId}
            loop={isLoop}
            nextFocusDown={outer.nextFocusDown}
            nextFocusLeft={loopPosition === "left" ? null : outer.nextFocusLeft}
            nextFocusRight={loopPosition === "right" ? null : outer.nextFocusRight}
            nextFocusUp={outer.nextFocusUp}
            onLayout={() => scrollTo(selectedEntryIndex, flag)}
            onListElementFocus={(_element, { index }) => onFocus(index)}
            onListElementPress={(_element, { item }) => setSelectedEntry(item)}
            ref={list}
            renderItem={({ item, index, focused: isFocused }) => (
              <ScreenSelectorItem
                focused={isFocused}
                id={generateFocusableId(item.id)}
                item={item}
                selected={index === selectedIndex}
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
