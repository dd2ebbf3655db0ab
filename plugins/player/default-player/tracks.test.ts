/*
 * Checks how a player's report becomes lists of tracks and selected ids: as an array, as JSON,
 * with duplicates, unreadable and missing.
 */
import { expect, test } from "vitest";
import { parseLanguageTracks } from "./tracks";

/**
 * Each id equals the track's position in the list, so selecting position 1 of both tracks must
 * give id 1.
 */
const ENGLISH = { id: 0, language: "en" };
const GERMAN = { id: 1, language: "de" };
const audio = <Track extends object>(track: Track) => ({ ...track, trackType: "audio" });

test.each([
  [[ENGLISH, GERMAN], 0, [audio(ENGLISH), audio(GERMAN)], 0],
  [JSON.stringify([ENGLISH, GERMAN]), 1, [audio(ENGLISH), audio(GERMAN)], 1],
  // The index refers to the list without duplicates.
  [[ENGLISH, { ...ENGLISH }], 1, [audio(ENGLISH)], undefined],
  ["[{", 0, [], undefined],
  [undefined, undefined, [], undefined],
])("a player that reports %j, the selected one at %s", (audioTracks, selected, tracks, id) => {
  expect(parseLanguageTracks({ audioTracks, selectedAudioTrack: selected })).toEqual({
    subtitles: [],
    audioTracks: tracks,
    audioTrackId: id,
    subtitlesTrackId: undefined,
  });
});

test("subtitles are told from sound", () => {
  // Only the text fields are compared; the empty audio side is covered by the table above.
  expect(parseLanguageTracks({ textTracks: [ENGLISH], selectedTextTrack: 0 })).toMatchObject({
    subtitles: [{ ...ENGLISH, trackType: "text" }],
    subtitlesTrackId: 0,
  });
});
