/*
 * Checks the order in which a picture is chosen: configured key, base key, first picture, none.
 */
import { expect, test } from "vitest";
import { getImage } from "./nextItem";

/**
 * The address is made from the key, so the result tells which picture won.
 */
const image = (key: string) => ({ type: "image", key, src: `${key}.png` });
const entry = (...keys: string[]) => ({
  media_group: [{ type: "image", media_item: keys.map(image) }],
});

// In the third row neither key exists, so position decides.
test.each([
  ["of the configured key", "wide", entry("tall", "image_base", "wide"), "wide.png"],
  ["that every entry should have", "round", entry("tall", "image_base", "wide"), "image_base.png"],
  ["that comes first", "round", entry("tall", "wide"), "tall.png"],
  ["that there is not", "wide", {}, undefined],
])("the next film is shown with the picture %s", (_which, key, next, expected) => {
  expect(getImage(key)(next)).toBe(expected);
});
