/*
 * Makes a part of a cell focusable and pressable, and ties it into the focus movement around that
 * cell. Contexts supply the cell's outer neighbours, its element and a callback that is told when
 * the focus enters or leaves the button. The focus state then flows down: it chooses the styles
 * and is cloned into the children. A press runs the named plugin's action on the entry.
 */
import { Logger } from "@sunvale/foundation/logging/logger";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { type ReactNode, type Ref, useContext } from "react";
import type { ViewStyle } from "react-native";
import { useActionPlugin } from "../../actions/useActions";
import { CellFocusedContext } from "../../focus/CellFocusedContext";
import { recursiveCloneElementsWithState } from "../../focus/elements";
import { Focusable } from "../../focus/Focusable";
import { FRAMES } from "../../focus/frames";
import { PointerArea } from "../../focus/PointerArea";
import { useReadingOrder } from "../../focus/readingOrder";
import { FocusScopeContext } from "../../focus/Touchable";
import type { FocusElement, FocusTarget } from "../../model";

const logger = new Logger("plugin", "plugins/navigation-action");

/**
 * One shared object, so that a view without a parent focus passes the same value on each draw.
 */
const NOWHERE = {};

interface FocusableViewProps {
  ref?: Ref<FocusElement>;
  style?: ViewStyle;
  normalStyles?: ViewStyle;
  focusedStyles?: ViewStyle;
  children?: ReactNode;
  item: FeedEntry;
  /** The button's name in its cell. */
  suffixId: string;
  /**
   * `null` and `undefined` both fall back to the cell's neighbour, so `null` does not block a
   * direction.
   */
  nextFocusLeft?: FocusTarget | null;
  nextFocusRight?: FocusTarget | null;
  /** The action that a press runs. */
  pluginIdentifier: string;
}

/** A button inside a cell. Where it has no neighbour in the cell, it has the cell's neighbour. */
export function FocusableView({
  ref,
  style,
  normalStyles,
  focusedStyles,
  children,
  item,
  suffixId,
  nextFocusLeft,
  nextFocusRight,
  pluginIdentifier,
}: FocusableViewProps) {
  const { parentFocus, onFocusInside } = useContext(CellFocusedContext);
  // Up and down come from here alone; left and right only where the button has no neighbour of its
  // own.
  const outer = useReadingOrder(parentFocus ?? NOWHERE);
  // Its id completes the button's: suffix "play" in a cell with id "c7" gives "play--c7". Cells
  // that share an id would give their buttons the same one.
  const cell = useContext(FocusScopeContext)?.element;
  const plugin = useActionPlugin(pluginIdentifier);
  const press = () => {
    // An empty identifier makes a press do nothing, without a warning; a named plugin that is
    // absent or has no `invokeAction` is logged.
    if (!pluginIdentifier) return undefined;
    if (plugin?.invokeAction) return plugin.invokeAction(item);
    return logger.warning(
      `Cannot resolve action context for ${pluginIdentifier} - please make sure the plugin is installed and up to date`,
    );
  };
  return (
    <Focusable
      frameStyle={FRAMES.beside}
      // Not named after the entry: Apple TV finds elements by their ids, and an entry may be in several rails.
      id={`${suffixId}--${cell?.props.id}`}
      nextFocusDown={outer.nextFocusDown}
      nextFocusLeft={nextFocusLeft ?? outer.nextFocusLeft}
      nextFocusRight={nextFocusRight ?? outer.nextFocusRight}
      nextFocusUp={outer.nextFocusUp}
      onBlur={() => onFocusInside?.(false)}
      onFocus={() => onFocusInside?.(true)}
      onPress={press}
      ref={ref}
    >
      {(isFocused: boolean) => (
        <PointerArea style={[style, isFocused ? focusedStyles : normalStyles]}>
          {recursiveCloneElementsWithState(isFocused, children)}
        </PointerArea>
      )}
    </Focusable>
  );
}
