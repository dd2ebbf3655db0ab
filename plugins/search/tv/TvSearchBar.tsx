/*
 * Draws the television's search bar and keeps three things in step: the focus of the bar, the
 * focus of the text field inside it, and the status that selects the colours. Focus on the bar
 * only highlights it. A press hands over to the field, and when typing ends the focus returns to
 * the bar. The isTyping ref tells that ending from a blur caused by leaving the bar.
 */
import { Focusable } from "@sunvale/rendering/focus/Focusable";
import { focusManager } from "@sunvale/rendering/focus/focusManager";
import { PointerArea } from "@sunvale/rendering/focus/PointerArea";
import { useReadingOrder } from "@sunvale/rendering/focus/readingOrder";
import { useInitialFocus } from "@sunvale/rendering/focus/useInitialFocus";
import type { TextInputHandle } from "@sunvale/rendering/inputs/TextInputTv";
import type { FocusElement, FocusNeighbours } from "@sunvale/rendering/model";
import { useRef } from "react";
import { Image, StyleSheet, View } from "react-native";
import { type Status, useStatus } from "./status";
import {
  getBackground,
  getBorder,
  getBox,
  getIcon,
  getIndicator,
  getPaddings,
  useStyles,
} from "./styles";
import { TvSearchInput } from "./TvSearchInput";

const sheet = StyleSheet.create({
  row: { flexDirection: "row", alignItems: "center" },
  label: { flex: 1 },
});

function SearchIcon({ status }: { status: Status }) {
  const icon = getIcon(useStyles(), status);
  return icon ? <Image fadeDuration={0} source={{ uri: icon.uri }} style={icon.style} /> : null;
}

interface TvSearchBarProps {
  query: string;
  placeholder: unknown;
  focused: boolean;
  parentFocus: FocusNeighbours;
}

/** The search bar gets the focus as one element; Enter opens the keyboard. */
export function TvSearchBar({ query, placeholder, focused, parentFocus }: TvSearchBarProps) {
  const styles = useStyles();
  const { status, setStatusFocused, resetStatus } = useStatus(query);
  const neighbours = useReadingOrder(parentFocus);
  const group = useRef<FocusElement>(null);
  const input = useRef<TextInputHandle>(null);
  // A ref and not state, because the blur handlers must see a change at once and nothing drawn
  // depends on it.
  const isTyping = useRef(false);
  useInitialFocus(focused, group);

  const open = () => {
    isTyping.current = true;
    input.current?.focus();
    setStatusFocused();
  };
  // The flag is cleared before blur(), since the field's blur calls comeBack, which would
  // otherwise pull the focus back to the bar that the viewer is leaving. The status then becomes
  // "default" with a text and "placeholder" without one.
  const close = () => {
    isTyping.current = false;
    input.current?.blur();
    resetStatus();
  };
  // Runs at each blur of the field but moves the focus only if the viewer was still typing, so
  // after close it changes nothing.
  const comeBack = () => {
    if (isTyping.current) focusManager.setFocus(group);
    isTyping.current = false;
  };

  return (
    <PointerArea style={getBox(styles)}>
      <View style={getIndicator(styles, status)}>
        <View
          style={[
            sheet.row,
            getPaddings(styles),
            getBackground(styles, status),
            getBorder(styles, status),
          ]}
        >
          <SearchIcon status={status} />
          <View style={sheet.label}>
            <Focusable
              {...neighbours}
              id="search_input_group_id"
              onBlur={close}
              onFocus={setStatusFocused}
              onPress={open}
              ref={group}
            >
              {() => (
                <TvSearchInput
                  onBlur={comeBack}
                  placeholder={placeholder}
                  query={query}
                  ref={input}
                  status={status}
                />
              )}
            </Focusable>
          </View>
        </View>
      </View>
    </PointerArea>
  );
}
