/*
 * Draws a switch whose position is read from an action's state for one entry. The value that the
 * switch reports is ignored: a change calls the plugin with `updateState`, and the position
 * follows the state.
 */
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { Switch } from "react-native";
import { useActionPlugin } from "../../actions/useActions";
import { useEntryActionState } from "../../actions/useEntryActionState";

interface ToggleProps {
  item: FeedEntry;
  action: { identifier: string };
  /**
   * The `Active` colours are for the switch when on, the plain ones for off.
   */
  style: {
    trackColor?: string;
    trackColorActive?: string;
    thumbColor?: string;
    thumbColorActive?: string;
    iosBackgroundColor?: string;
  };
}

/** A switch that follows an action's state for the entry. */
export function Toggle({ item, action, style }: ToggleProps) {
  const plugin = useActionPlugin(action.identifier);
  const [state, updateState] = useEntryActionState(plugin, item);
  // A missing plugin or state reads as off.
  const isOn = Boolean(state?.state);
  return (
    <Switch
      ios_backgroundColor={style.iosBackgroundColor}
      onValueChange={() => void plugin?.invokeAction?.(item, { updateState })}
      thumbColor={isOn ? style.thumbColorActive : style.thumbColor}
      trackColor={{ false: style.trackColor, true: style.trackColorActive }}
      value={isOn}
    />
  );
}
