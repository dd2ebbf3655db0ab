/*
 * Ties one mounted film to the shared player manager. The controller reaches the class component
 * through a ref and supplies its props through `wrappedProps`, to which the plugin's configuration
 * and the cast action are added. An effect registers the controller, passes it the app's current
 * state, and releases the id on unmount.
 */
import { useConfiguration } from "@sunvale/foundation/plugins/useConfiguration";
import { getHost } from "@sunvale/host/current";
import { isWeb } from "@sunvale/host/platform";
import type { PlayerViewProps } from "@sunvale/host/player/contract";
import { useLatest } from "@sunvale/host/useLatest";
import { useActionPlugin } from "@sunvale/rendering/actions/useActions";
import { type ComponentType, useEffect, useImperativeHandle, useRef, useState } from "react";
import { PlayerNative } from "../core/instance/PlayerNative";
import type { PlayerControllerProps } from "../core/model";
import { playerManager } from "../core/playerManager";
import { DefaultPlayerComponent } from "./DefaultPlayerComponent";
import type { manifestJson } from "./manifest/manifest";
import { useValidatePlayerConfig } from "./manifest/useValidatePlayerConfig";
import { useOrientationEffect } from "./orientation/useOrientationEffect";

interface KiteframePlayerProps extends PlayerControllerProps {
  PlayerComponent: ComponentType<PlayerViewProps>;
  playerPluginManifest: ReturnType<typeof manifestJson>;
  playerPluginIdentifier: string;
}

/** Registers a film's controller under the player's id while it is mounted, and draws the film. */
export function KiteframePlayer({ ref, ...props }: KiteframePlayerProps) {
  const { entry, playerPluginIdentifier, playerPluginManifest, PlayerComponent } = props;
  const component = useRef<DefaultPlayerComponent>(null);
  // The child's ref is attached before this handle is made, so the outer ref receives the
  // component and not null.
  useImperativeHandle(ref, () => component.current, []);
  // The initialiser runs once, so `listener` holds the props of the first render. Later props
  // reach the controller through `wrappedProps`.
  const [controller] = useState(() => new PlayerNative({ player: component, listener: props }));
  const pluginConfiguration = useConfiguration({
    entry,
    pluginIdentifier: playerPluginIdentifier,
    pluginManifest: playerPluginManifest,
    skipDefaults: false,
  });

  // Lets the effect below read current props without depending on them; otherwise each new props
  // object would unregister and register the player again.
  const latest = useLatest(props);
  useEffect(() => {
    const { playerId: id } = latest.current;
    // An id that is taken stays with its holder. Returning without a cleanup also means that
    // unmounting this film does not remove the other one's registration.
    if (playerManager.isPlayerRegistered(id)) return;
    playerManager.registerPlayer({ id, playerController: controller });
    // The viewer may have left the app while the film was opening.
    controller.appStateChange(getHost().appState.current, "active");
    return () => {
      playerManager.unregisterPlayer(latest.current.playerId);
    };
  }, [controller]);

  useEffect(() => {
    // On the web a view may be missing, and the film's layer then stays empty.
    if (PlayerComponent || isWeb()) return;
    throw new Error(
      "KiteframePlayer is missing required prop PlayerView. Did you forget to pass Native player module to the KFPLayer?",
    );
  }, [PlayerComponent]);

  useValidatePlayerConfig(pluginConfiguration);
  const castAction = useActionPlugin("kiteframe-chromecast-action");
  const { mode = "MAXIMIZED", isModal, isRunningPlayNext, isTabletPortrait } = props;
  // A player that is not a modal has `disable` set, whatever the configuration says about
  // fullscreen.
  useOrientationEffect({
    isTabletPortrait,
    docked: mode === "MINIMIZED",
    toggleFullscreen: props.toggleFullscreen,
    disable: Boolean(pluginConfiguration.disable_fullscreen) || !isModal,
    skipInitialOrientationEffects: mode === "FULLSCREEN",
    isRunningPlayNext,
  });
  return (
    <DefaultPlayerComponent
      {...controller.wrappedProps(props)}
      castAction={props.disableCastAction ? false : castAction}
      pluginConfiguration={pluginConfiguration}
      ref={component}
    />
  );
}
