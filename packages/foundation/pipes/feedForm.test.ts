import { expect, test } from "vitest";
import { entriesFrom, feedFrom } from "./feedForm";

const film = {
  id: 7,
  title: "Riverside",
  type: { value: "video" },
  content: { src: "https://a.example/7.m3u8", type: "video/hls" },
  media_group: [{ type: "image", media_item: [{ key: "image_base", src: "https://a.example/7" }] }],
  extensions: { free: true },
};

test("a valid feed stays the same object, and so does a valid entry beside an invalid one", () => {
  const feed = { id: "films", title: "Films", entry: [film], next: "https://a.example/2" };
  expect(feedFrom(feed)).toBe(feed);
  expect(entriesFrom([null, film])[0]).toBe(film);
});

test("an answer that is not a feed gives undefined, and an invalid list gives an empty one", () => {
  const answers = [null, [film], "feed", 7, {}, { message: "Out of order" }];
  for (const answer of answers) expect(feedFrom(answer)).toBeUndefined();
  for (const entry of [null, {}, "film", 7]) expect(feedFrom({ entry })?.entry).toEqual([]);
  expect(feedFrom({ title: 1917, next: {} })).toEqual({ title: "1917" });
});

const image = film.media_group[0]?.media_item[0];

test.each([
  ["a number in place of a text", { title: 1917 }, { title: "1917" }],
  ["another value in place of a text", { summary: { text: "A film" }, screen_type: [] }, {}],
  ["a text in place of the type", { type: "video" }, { type: { value: "video" } }],
  [
    "a name that is none",
    { type: { value: {} }, link: { href: 7 } },
    { type: {}, link: { href: "7" } },
  ],
  ["no record", { content: "https://a.example/7", link: [null] }, {}],
  ["pictures that are none", { media_group: "" }, { media_group: [] }],
  [
    "gaps among the pictures",
    { media_group: [null, { type: "image", media_item: [null, image, 7] }] },
    { media_group: [{ type: "image", media_item: [image] }] },
  ],
  [
    "one picture without lists around it",
    { media_group: { type: "image", media_item: image } },
    { media_group: [{ type: "image", media_item: [image] }] },
  ],
  ["a hook's mark", { id: 7, hookPlugin: { module: { presentFullScreen: true } } }, { id: 7 }],
  ["an id and extensions of any kind", { id: null, extensions: "" }, { id: null, extensions: "" }],
])("an entry with %s takes the form that all code reads", (_, given, expected) => {
  expect(entriesFrom([{ id: 1, ...given }])).toEqual([{ id: 1, ...expected }]);
});

test("an entry without an id gets one that it keeps when its address is signed anew", () => {
  const read = (entry: object) => entriesFrom([entry])[0]?.id;
  const film = (signature: string, id?: unknown) => ({
    ...(id !== undefined && { id }),
    title: "Riverside",
    content: { src: `https://a.example/7.m3u8?signature=${signature}` },
  });
  const id = read(film("a"));
  expect(id).toBe("Riverside https://a.example/7.m3u8");
  expect([read(film("b", null)), read(film("c", "")), read(film("d", 0))]).toEqual([id, id, 0]);
  expect(read({ title: "Riverside", link: { href: "https://a.example/8" } })).not.toBe(id);
});
