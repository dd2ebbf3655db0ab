/*
 * Keeps the chosen subtitle or audio track for the list of languages. A choice goes to the player,
 * into the component's state and into storage under the key of its kind.
 */
import { logger } from "@sunvale/foundation/logging/loggers";
import { localStorage } from "@sunvale/foundation/storage/storage";
import { CHOSEN_LANGUAGES } from "@sunvale/host/player/contract";
import { useState } from "react";
import type { LanguageTrack, TracksState } from "../../core/model";
import { playerManager } from "../../core/playerManager";
import { findTrack } from "../trackRows";

const KINDS = {
  text: {
    key: CHOSEN_LANGUAGES.text,
    find: (data: TracksState) => findTrack(data.subtitles, data.subtitlesTrackId),
  },
  audio: {
    key: CHOSEN_LANGUAGES.audio,
    find: (data: TracksState) => findTrack(data.audioTracks, data.audioTrackId),
  },
} as const;

/** The selected track, and the function that selects another one and stores its language. */
function useTrackChoice(kind: keyof typeof KINDS, languageData: TracksState) {
  const { key, find } = KINDS[kind];
  const [chosen, setChosen] = useState({ languageData, track: find(languageData) });
  // New track data replaces the state during rendering, so that no outdated choice is drawn.
  // Storing the same languageData ends the repetition, and a choice the new data cannot confirm is
  // kept.
  if (chosen.languageData !== languageData) {
    setChosen({ languageData, track: find(languageData) ?? chosen.track });
  }
  const choose = (track: LanguageTrack) => {
    playerManager.setLanguage(track);
    // Marks the track at once, without waiting for the player to report it. If storing fails, that
    // is logged and the choice still holds.
    setChosen({ languageData, track });
    localStorage
      .setItem(key, track.language, CHOSEN_LANGUAGES.namespace)
      .catch((error: unknown) =>
        logger.warning({ message: `Tried to set ${key} but failed`, data: error }),
      );
  };
  return [chosen.track, choose] as const;
}

export const useSubtitles = (languageData: TracksState) => useTrackChoice("text", languageData);
export const useAudios = (languageData: TracksState) => useTrackChoice("audio", languageData);
