/*
 * Checks the table of languages and the lookups on it: the list of codes, the code within a
 * locale, and names found from codes and back.
 */
import { expect, test } from "vitest";
import { convertToIso, getAllCodes, getCode, getName, getNativeName } from "./languages";

test("all languages with a two-letter code are known, in alphabetical order", () => {
  const codes = getAllCodes();
  expect(codes).toHaveLength(184);
  expect(codes).toEqual([...codes].sort());
});

// Only the part before the first separator counts, in either case. "-en" has nothing there, and
// "constructor" must not be found among the keys that every object inherits.
test.each([
  ["en", "en"],
  ["EN_us", "en"],
  ["zh.Hans", "zh"],
  ["pt-BR", "pt"],
  ["eng", null],
  ["-en", null],
  ["constructor", null],
  [undefined, null],
])("%s is written in %s", (locale, code) => expect(convertToIso(locale)).toBe(code));

test("a language is named in English and in its own words, and found by either", () => {
  expect([getName("ja_JP"), getNativeName("ja_JP")]).toEqual(["Japanese", "日本語"]);
  expect([getName("eng"), getNativeName("Off")]).toEqual(["eng", "Off"]);
  expect(["ESPAÑOL", "spanish", "ISINDEBELE", "Klingon"].map(getCode)).toEqual([
    ...["es", "es", "nd", ""],
  ]);
});
