/*
 * Translates the player's props and the playback state into the props of the native view. It is a
 * pure mapping apart from asking for the platform, so the same input gives the same view on one
 * device. Settings from the plugin configuration are untyped and are turned into booleans or
 * numbers here.
 */
import { isApplePlatform, isTvOSPlatform } from "@sunvale/host/platform";
import type { PlayerViewProps } from "@sunvale/host/player/contract";
import type { DefaultPlayerProps, Playback } from "./playback";

type Configuration = DefaultPlayerProps["pluginConfiguration"];

/** Seeking in a live stream is off for short windows, and altogether without a configured minimum. */
export function canSeekLive(
  { seekableDuration = 0 }: Playback,
  { liveSeekingEnabled, minimumAllowedSeekableDurationInSeconds }: Configuration,
): boolean {
  // Without a minimum the comparison is with NaN, which is false for every number. With a minimum
  // of 300, a window of 301 seconds can be sought in, but one of exactly 300 cannot.
  return (
    Boolean(liveSeekingEnabled) &&
    seekableDuration > Number(minimumAllowedSeekableDurationInSeconds ?? Number.NaN)
  );
}

/**
 * A source without an address gives an empty `src` object, not one with an undefined `uri`.
 */
const forApple = ({ source, pluginConfiguration }: DefaultPlayerProps) =>
  ({
    src: source.uri ? { uri: source.uri, type: source.entry.content?.type } : {},
    pictureInPictureEnabled: Boolean(pluginConfiguration.pictureInPictureEnabled),
    resizeMode: "ScaleAspectFit",
  }) as const;

/** Apple TVs draw their own controls, which are hidden while the next film is offered. */
const controlsOf = ({ controls, isRunningPlayNext }: DefaultPlayerProps) =>
  controls ?? (isTvOSPlatform() ? !isRunningPlayNext : undefined);

export function toViewProps(player: DefaultPlayerProps, playback: Playback): PlayerViewProps {
  const { entry, docked, fullscreen, inline, muted, pluginConfiguration } = player;
  const { audioTrackId, subtitlesTrackId, seek, keyEvent } = playback;
  // On other platforms the spread receives false and adds nothing, so the Apple fields are absent
  // there.
  return {
    ...(isApplePlatform() && forApple(player)),
    entry,
    controls: controlsOf(player),
    audioTrackId,
    subtitlesTrackId,
    docked,
    fullscreen,
    inline,
    muted,
    enableAutoAudioTrackSelection: Boolean(pluginConfiguration.enable_auto_audio_track_selection),
    nowPlayingEnabled: Boolean(pluginConfiguration.nowPlayingEnabled),
    seek,
    liveSeekingEnabled: canSeekLive(playback, pluginConfiguration),
    onKeyChanged: keyEvent,
  };
}
