/*
 * Runs the advertising hook on small entries and checks which adverts they end up with. Each run
 * also checks that the hook reports success with the entry itself, whatever the configuration.
 */
import { expect, test } from "vitest";
import { advertising } from "./plugin";

/**
 * The hook changes the entry in place, so the result is read from the object that was passed in.
 * Copying `extensions` keeps one run from altering the data of another.
 */
const run = (extensions: object | undefined, configuration?: object | null) => {
  const entry = { id: "film", ...(extensions && { extensions: { ...extensions } }) };
  let result: unknown;
  advertising.run(entry, (answer) => (result = answer), configuration);
  expect(result).toEqual({ success: true, payload: entry });
  return Reflect.get(entry, "extensions");
};

const NOTHING_SET = {
  tag_vmap_url: "",
  tag_preroll_url: "",
  tag_postroll_url: "",
  tag_midroll_url: "",
  midroll_offset: "",
};
const ALL_SET = {
  tag_preroll_url: "//ads/before",
  tag_postroll_url: "//ads/after",
  tag_midroll_url: "//ads/during",
  midroll_offset: 300,
};
const BEFORE = { offset: "preroll", ad_url: "//ads/before" };
const AFTER = { offset: "postroll", ad_url: "//ads/after" };
/**
 * The number 300 of the configuration is expected as text.
 */
const DURING = { offset: "300", ad_url: "//ads/during" };

test.each([
  ["nothing configured", NOTHING_SET, []],
  ["single adverts", ALL_SET, [BEFORE, AFTER, DURING]],
  ["a mid-roll without a place", { ...ALL_SET, midroll_offset: 0 }, [BEFORE, AFTER]],
  ["a whole schedule", { ...ALL_SET, tag_vmap_url: "//ads/all" }, "//ads/all"],
])("an entry gets the adverts of the configuration: %s", (_, configuration, video_ads) => {
  expect(run(undefined, configuration)).toEqual({ video_ads });
  // An empty list counts as having no adverts and is replaced, while the other extensions stay.
  expect(run({ genre: "crime", video_ads: [] }, configuration)).toEqual({
    genre: "crime",
    video_ads,
  });
});

test("an entry keeps adverts of its own, and has none without a configuration", () => {
  expect(run({ video_ads: "//ads/own" }, ALL_SET)).toEqual({ video_ads: "//ads/own" });
  // With a null configuration the entry does not even gain an `extensions` object.
  expect(run(undefined, null)).toBeUndefined();
});
