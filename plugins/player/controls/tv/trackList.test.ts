/*
 * Checks the list of languages as a viewer would read it, by joining the results of toListData and
 * headingOf into one line per entry.
 */
import { expect, test } from "vitest";
import type { LanguageTrack } from "../../core/model";
import { headingOf, toListData } from "./trackList";

const text = (id: string): LanguageTrack => ({ id, language: id, title: id, trackType: "text" });
const audio = (id: string, language: string, title: string): LanguageTrack => ({
  ...{ id, language, title },
  trackType: "audio",
});
const [english, french] = [text("en"), text("fr")];
/**
 * The first track has only "und" for a name and must read "Default"; the second has an empty title
 * and must read as its language.
 */
const sounds = [audio("en", "und", "und"), audio("fr", "fr", "")];

test.each([
  [[english, french], undefined, ["Subtitles: Off *", "en", "fr", "Audio: Default *", "fr"]],
  [[english, french], french, ["Subtitles: Off", "en", "fr *", "Audio: Default *", "fr"]],
  [[text(""), french], french, ["Subtitles: Off", "Default", "fr *", "Audio: Default *", "fr"]],
  [[], undefined, ["Audio: Default *", "fr"]],
])("of %j, with %j chosen, the viewer reads %j", (subtitles, subtitle, expected) => {
  // The first audio track is chosen in every case, so only the subtitles vary. Without subtitles
  // the entry "Off" is missing as well, and the list starts with the audio heading.
  const data = toListData({ subtitles, audioTracks: sounds }, sounds[0], subtitle);
  const read = data.map(({ title, selected }, index) => {
    const heading = headingOf(data, index);
    return `${heading ? `${heading}: ` : ""}${title}${selected ? " *" : ""}`;
  });
  expect(read).toEqual(expected);
});
