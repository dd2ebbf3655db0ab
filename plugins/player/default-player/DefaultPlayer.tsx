/*
 * Binds `KiteframePlayer` to this plugin's view, identifier and manifest; these props follow the
 * spread, so a caller cannot replace them, while its other props pass through.
 */
import { PlayerView } from "@sunvale/host/player/PlayerView";
import type { PlayerControllerProps } from "../core/model";
import { KiteframePlayer } from "./KiteframePlayer";
import { manifestJson, PLAYER_PLUGIN } from "./manifest/manifest";

export const IDENTIFIER = PLAYER_PLUGIN;

/** The player for this device, with its manifest. */
export const DefaultPlayer = (props: PlayerControllerProps) => (
  <KiteframePlayer
    {...props}
    PlayerComponent={PlayerView}
    playerPluginIdentifier={PLAYER_PLUGIN}
    playerPluginManifest={manifestJson()}
  />
);
