/*
 * Decides from what a plugin offers how an entry's button is drawn and pressed. A plugin with
 * `initialEntryState` is left to `ActionButton`; for the others this code works out whether the
 * entry is selected, and that picks the icon. Without a plugin nothing is drawn.
 */
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { dequal } from "dequal";
import { useEffect } from "react";
import type { ImageStyle, ViewStyle } from "react-native";
import { useActionPlugin } from "../../actions/useActions";
import { masterCellLogger } from "../loggers";
import { ActionButton } from "./ActionButton";
import { ActionTouchable } from "./ActionTouchable";
import { ImageElement } from "./ImageElement";

export interface ButtonProps {
  item: FeedEntry;
  action: { identifier: string; type?: string };
  asset?: {
    type?: string;
    style?: ImageStyle;
    /** The icons for an entry that is, or is not, in the action's list. */
    src?: { active?: string; inactive?: string };
    props?: object;
  };
  flavour?: string;
  style?: ViewStyle & ImageStyle;
  testID?: string;
  accessibilityLabel?: string;
}

/** The button of any entry action. An action that has no state for each entry has a list of selected entries. */
export function Button(props: ButtonProps) {
  const { item, action, asset } = props;
  const { identifier } = action;
  const plugin = useActionPlugin(identifier);
  const isMissing = !plugin;
  // As an effect, the warning is tied to a plugin going missing or another identifier, not to
  // every draw.
  useEffect(() => {
    if (!isMissing) return;
    masterCellLogger.warning(
      `You're missing an action plugin(${identifier}) required by your button.  \n Button can't be displayed`,
    );
  }, [isMissing, identifier]);

  if (!plugin) return null;
  if (plugin.initialEntryState) return <ActionButton {...props} />;

  const { state } = plugin;
  // The plugin's own check wins over its list. In the list entries are compared by content, so a
  // separate object with equal fields counts as selected.
  const isSelected = plugin.masterCell?.isSelected
    ? plugin.masterCell.isSelected(item)
    : Array.isArray(state) && state.some((entry) => dequal(entry, item));
  // Adding or removing is only used when the plugin has no `invokeAction`. The chosen function is
  // called on its own, without the plugin as `this`.
  const press = plugin.invokeAction ?? (isSelected ? plugin.removeFavourite : plugin.addFavourite);
  return (
    <ActionTouchable {...props} onPress={async () => press?.(item)}>
      <ImageElement
        {...asset?.props}
        style={asset?.style}
        uri={isSelected ? asset?.src?.active : asset?.src?.inactive}
      />
    </ActionTouchable>
  );
}
