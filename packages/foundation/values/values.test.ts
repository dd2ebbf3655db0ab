import { expect, test, vi } from "vitest";
import { addSink, removeSink, type Sink } from "../logging/glintCore";
import { from64, to64 } from "./base64";
import { toBooleanWithDefaultFalse, toBooleanWithDefaultTrue } from "./booleans";
import { inflateString } from "./inflateString";
import { messageOf } from "./messageOf";
import { requireNumber, toFiniteNumberWithDefault, toNumber, toNumberWithDefault } from "./numbers";
import { valueAt } from "./path";
import {
  filterObj,
  mapKeys,
  objectDiff,
  objFromListWith,
  partitionByKeys,
  rejectItemByPath,
} from "./records";
import { objectToReadableString, toCamelCase, toPascalCase } from "./text";
import { millisecondsToTime, secondsToTime } from "./time";
import { createUUID } from "./uuid";

test("only real booleans count as booleans", () => {
  const values = [true, false, "false", 0, null];
  expect(values.map(toBooleanWithDefaultTrue)).toEqual([true, false, true, true, true]);
  expect(values.map(toBooleanWithDefaultFalse)).toEqual([true, false, false, false, false]);
});

test.each([
  [" 12 ", 12],
  [".5", 0.5],
  ["0x1F", 31],
  ["-0x1F", undefined],
  ["", undefined],
  ["  ", 0],
  ["-Infinity", Number.NEGATIVE_INFINITY],
  ["12px", undefined],
  ["1,5", undefined],
  [Number.NaN, undefined],
  [true, undefined],
  [[5], undefined],
])("reads %j as the number %s", (value, expected) => {
  expect(toNumber(value)).toBe(expected);
});

test("a number falls back where the value gives none", () => {
  expect(toNumberWithDefault(5, "abc")).toBe(5);
  expect(toNumberWithDefault(5, 0)).toBe(0);
  expect(toFiniteNumberWithDefault(7, "Infinity")).toBe(7);

  const sink = vi.fn<Sink>();
  addSink("test", sink);
  expect(requireNumber({ width: "0" }, "width")).toBeNull();
  removeSink("test");
  expect(sink.mock.lastCall?.[0]).toMatchObject({
    level: 3,
    event: {
      subsystem: "app/plugins/NumberUtils",
      message: "requireNumber: invalid number value for: width",
    },
  });
});

test.each([
  [3725, "01:02:05", "1:02:05"],
  [125.9, "00:02:05", "2:05"],
  [90_000, "01:00:00", "1:00:00"],
  [-1, "23:59:59", "23:59:59"],
  [Number.NaN, "00:00:00", "0:00"],
])("%d seconds are the time %s, in short %s", (seconds, full, short) => {
  expect([secondsToTime(seconds), millisecondsToTime(seconds)]).toEqual([full, short]);
});

test.each([
  ["menu_item", "menuItem", "MenuItem"],
  ["grid-kf", "gridKf", "GridKf"],
  ["Login Button", "loginButton", "LoginButton"],
  ["selectedItem", "selectedItem", "SelectedItem"],
  ["cell_1_tv", "cell1Tv", "Cell1Tv"],
])("%s becomes %s and %s", (text, camel, pascal) => {
  expect([toCamelCase(text), toPascalCase(text)]).toEqual([camel, pascal]);
});

test.each([
  ["encodes for a URL", "/feed/{{ entry.id }}", { entry: { id: "a b" } }, "/feed/a%20b"],
  ["replaces half an emoji", "/{{text}}", { text: "a\ud83d😀" }, "/a%EF%BF%BD%F0%9F%98%80"],
  ["takes search texts as encoded", "?q={{search.q}}", { search: { q: "a%20b" } }, "?q=a%20b"],
  [
    "escapes search texts for markup",
    "{{search.q}}",
    { search: { q: `<a b="c">` } },
    "&lt;a b&#x3D;&quot;c&quot;&gt;",
  ],
  [
    "encodes an entry's value that is named after a search",
    "?q={{entry.search_text}}",
    { entry: { search_text: "Tom & Jerry" } },
    "?q=Tom%20%26%20Jerry",
  ],
  [
    "leaves such a value as it is if the service has encoded it",
    "?q={{entry.search_text}}",
    { entry: { search_text: "Tom%20%26%20Jerry" } },
    "?q=Tom%20%26%20Jerry",
  ],
  ["leaves out what is not there", "{{a.b.c}}{{off}}|", { a: {}, off: false }, "|"],
  ["names an entry with the id 0", "/titles/{{entry.id}}", { entry: { id: 0 } }, "/titles/0"],
  ["reads own members only", "{{constructor.name}}{{a.length}}|", { a: "text" }, "|"],
])("a template %s", (_name, string, data, expected) => {
  expect(inflateString({ string, data })).toBe(expected);
});

test("a template may have marks of its own, and needs data", () => {
  const separators = { start: "\\[\\[", end: "\\]\\]" };
  expect(inflateString({ string: "[[id]]", separators, data: { id: 5 } })).toBe("5");
  expect(inflateString({ string: "{{id}}" })).toBeNull();
});

test("texts of records, identifiers and Base64", () => {
  expect(objectToReadableString({ OS: "tvos", Version: 2 })).toBe("OS: tvos\r\nVersion: 2");
  expect(createUUID()).toMatch(
    /^[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/,
  );
  expect(to64("שלום")).toBe("16nXnNeV150=");
  expect(from64("16nXnNeV150")).toBe("שלום");
  expect(from64("Pj4-Pz4_")).toBe(">>>?>?");
});

test("records are filtered, renamed, sorted out and compared", () => {
  const sizes = { width: 5, height: 0 };
  const isSet = (_key: string, value: number) => value > 0;
  expect(filterObj(isSet)(sizes)).toEqual({ width: 5 });
  expect(mapKeys((key) => `image_${key}`, sizes)).toEqual({ image_width: 5, image_height: 0 });
  expect(partitionByKeys(([key]: [string, number]) => key === "width", sizes)).toEqual([
    { width: 5 },
    { height: 0 },
  ]);

  const items = [{ id: "a", link: { rel: "self" } }, { id: "b" }, { id: "a", late: true }];
  expect(objFromListWith(({ id }) => id, items)).toEqual({ a: items[2], b: items[1] });
  expect(rejectItemByPath(["link", "rel"], "self", { x: items[0], y: items[1] })).toEqual([
    items[1],
  ]);
  expect(valueAt(items, "0.link.rel")).toBe("self");

  const before = { same: [1], changed: { deep: 1, kept: 2 }, gone: 3, kind: {} };
  const after = { same: [1], changed: { deep: 5, kept: 2 }, added: 4, kind: [] };
  expect(objectDiff(before)(after)).toEqual({
    changed: { deep: [1, 5] },
    gone: [3, undefined],
    added: [undefined, 4],
    kind: [{}, []],
  });
});

test.each([
  [new TypeError("no such film"), "no such film"],
  [{ code: 7, message: "no such film" }, "no such film"],
  [{ code: 7, token: "s3cret" }, '{"code":7,"token":"***"}'],
  [null, "null"],
])("tells in words what went wrong: %o", (error, words) => {
  expect(messageOf(error)).toBe(words);
});
