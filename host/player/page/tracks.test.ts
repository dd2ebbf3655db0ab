import { expect, test } from "vitest";
import { choicesOf, findChoice } from "./tracks";

type Named = [language: string, label: string | null, role?: string];

test.each<[string, Named[], string[]]>([
  [
    "stereo and 5.1 are one",
    [
      ["en", "English"],
      ["en", "English (5.1)"],
    ],
    ["English"],
  ],
  [
    "so they are in Hebrew",
    [
      ["he", "עברית Stereo"],
      ["he", "עברית"],
    ],
    ["עברית"],
  ],
  [
    "a commentary is another",
    [
      ["en", "English"],
      ["en", "The director"],
    ],
    ["English", "The director"],
  ],
  [
    "so is a description",
    [
      ["en", "English"],
      ["en", "English", "description"],
    ],
    ["English", "English"],
  ],
  [
    "nameless ones are named",
    [
      ["es-MX", null],
      ["und", ""],
      ["en", "5.1"],
    ],
    ["Español", "Default", "English"],
  ],
])("%s", (_, streams, titles) => {
  const choices = choicesOf(
    streams.map(([language, label, role]) => ({
      active: false,
      language,
      label,
      roles: role ? [role] : [],
    })),
  );
  expect(choices.map(({ title }) => title)).toEqual(titles);
  expect(new Set(choices.map(({ id }) => id)).size).toBe(titles.length);
});

test.each([
  ["in the chosen language", "es Español", ["en", "es"], "es"],
  ["of another region, if the film has no others", "es Español", ["en", "es-MX"], "es-MX"],
  ["of the chosen region, if the film has them", "es-ES Castellano", ["es-MX", "es-ES"], "es-ES"],
  ["off if they are in other languages", "es Español", ["en", "et"], undefined],
  ["off if the viewer has turned them off", null, ["en"], undefined],
])("the next film's subtitles are %s", (_, chosen, languages, expected) => {
  const choices = choicesOf(
    languages.map((language) => ({ active: false, language, label: null, roles: [] })),
  );
  expect(findChoice(choices, chosen)?.language).toBe(expected);
});
