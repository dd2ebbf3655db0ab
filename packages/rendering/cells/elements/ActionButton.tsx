/*
 * Draws a pressable icon for one entry from the state that its action plugin gives. The state's
 * `asset` is either a component, drawn at 44 by 44, or a picture address or a list of them, from
 * which `pickFlavour` takes one. A press hands the plugin the `updateState` that came with that
 * state.
 */
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { isComponent } from "@sunvale/foundation/plugins/isComponent";
import { asText } from "@sunvale/foundation/values/text";
import type { ImageStyle, ViewStyle } from "react-native";
import { useActionPlugin } from "../../actions/useActions";
import { useEntryActionState } from "../../actions/useEntryActionState";
import { ActionTouchable } from "./ActionTouchable";
import { ImageElement } from "./ImageElement";

interface ActionButtonProps {
  item: FeedEntry;
  action: { identifier: string };
  /** Used when the action's own asset gives no image. */
  asset?: { style?: ImageStyle; src?: unknown; props?: object };
  flavour?: string;
  style?: ViewStyle & ImageStyle;
  testID?: string;
  accessibilityLabel?: string;
}

interface IconProps {
  width: number;
  height: number;
  flavour: string;
}

/** "flavour_2" takes the second icon of a list. */
export function pickFlavour(asset: unknown, flavour: string): string | undefined {
  if (!Array.isArray(asset)) return asText(asset);
  // "flavour_3" parses to 3 and takes index 2; a name without a number gives NaN and takes the
  // first icon.
  const number = Number.parseInt(flavour.replace("flavour_", ""), 10);
  return asText(asset[Number.isNaN(number) ? 0 : number - 1]);
}

/** The button of an action that keeps a state for each entry. */
export function ActionButton(props: ActionButtonProps) {
  const { item, action, asset, flavour = "flavour_1", style } = props;
  const plugin = useActionPlugin(action.identifier);
  // Only an explicit `false` makes the action unavailable, so a plugin without this check counts
  // as available.
  const isAvailable = plugin?.isActionAvailable?.(item) !== false;
  // A hook has to run on every draw, so an unavailable action passes `undefined` here instead of
  // skipping the call.
  const [state, updateState] = useEntryActionState(isAvailable ? plugin : undefined, item);
  const Icon = state?.asset;
  // `asset.src` does not save a button whose state has no asset: it only steps in when
  // `pickFlavour` finds no text.
  if (!Icon) return null;
  return (
    <ActionTouchable {...props} onPress={() => plugin?.invokeAction?.(item, { updateState })}>
      {isComponent<IconProps>(Icon) ? (
        <Icon flavour={flavour} height={44} width={44} />
      ) : (
        <ImageElement
          fadeDuration={0}
          style={asset?.style ?? style}
          uri={pickFlavour(Icon, flavour) ?? asText(asset?.src)}
          {...asset?.props}
        />
      )}
    </ActionTouchable>
  );
}
