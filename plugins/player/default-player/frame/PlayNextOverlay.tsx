/*
 * Looks up the overlay plugin in the store and draws it with the entry, the callbacks and the
 * button assets from the configuration. If there is no such plugin, or its module yields no
 * component, nothing is drawn.
 */
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { isComponent } from "@sunvale/foundation/plugins/isComponent";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import type { PlayerControllerProps } from "../../core/model";

export interface PlayNextOverlayProps {
  playableItem: FeedEntry;
  onDismiss: PlayerControllerProps["onDismissPlayNext"];
  onClose: PlayerControllerProps["onClosePlayNext"];
  playerIsDocked: boolean;
  closeButtonAsset: unknown;
  minimizeButtonAsset: unknown;
}

interface HostProps extends Pick<PlayNextOverlayProps, "onDismiss" | "onClose" | "playerIsDocked"> {
  /**
   * Reaches the plugin's component under the name `playableItem`.
   */
  item: FeedEntry;
  pluginConfiguration: Record<string, unknown>;
}

/** Draws the overlay of the plugin that offers the next film, if there is one. */
export function PlayNextOverlay({ item, pluginConfiguration, ...props }: HostProps) {
  const { plugins } = usePickFromState("plugins");
  // The first plugin of this type wins; others of the same type are ignored.
  const module = plugins.find(({ type }) => type === "player_overlay")?.module;
  // The component may be a member of the module or the module itself.
  const Overlay = memberOf(module, "PlayNextOverlay") ?? module;
  return isComponent<PlayNextOverlayProps>(Overlay) ? (
    <Overlay
      {...props}
      closeButtonAsset={pluginConfiguration.close}
      minimizeButtonAsset={pluginConfiguration.down}
      playableItem={item}
    />
  ) : null;
}
