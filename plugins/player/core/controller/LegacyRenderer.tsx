import { entryType } from "@sunvale/foundation/navigation/itemTypes";
import { isAndroidTVPlatform } from "@sunvale/host/platform";
import { AudioPlayer } from "../audio/AudioPlayer";
import { ErrorDisplay } from "../ErrorDisplay";
import type { PlayerComponent, PlayerControllerProps } from "../model";
import type { PlaybackState } from "./playbackState";

interface LegacyRendererProps {
  Player: PlayerComponent | undefined;
  playerProps: PlayerControllerProps;
  state: PlaybackState;
}

/** The player on its own screen, with a picture for audio entries and a message for errors. */
export function LegacyRenderer({ Player, playerProps, state }: LegacyRendererProps) {
  const { entry, pluginConfiguration } = playerProps;
  const { playerState, error } = state;
  const isHeard = isAndroidTVPlatform() || !["waiting", "loadstart"].includes(playerState);
  return (
    <>
      {entryType(entry) === "audio" && isHeard && (
        <AudioPlayer audio_item={entry} plugin_configuration={pluginConfiguration} />
      )}
      {Player && playerState !== "close" && playerState !== "error" && (
        <Player {...playerProps} key={entry.id} />
      )}
      {playerState === "error" && <ErrorDisplay error={error} />}
    </>
  );
}
