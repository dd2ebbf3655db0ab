/*
 * Drives one sender check through messages and load reports in the order in which a device could
 * send them, and looks at whose messages come out.
 */
import { expect, test } from "vitest";
import { createSenderCheck } from "./senders";

const page = (url: string) => [
  { url, loading: true },
  { url, loading: false },
];

test("only the page is heard, also what it sends before it is reported, and also after a download", () => {
  const { follow, take } = createSenderCheck("https://a.example/start");
  const heard = () =>
    ["https://a.example", "https://b.example/done?x=1", "null"].flatMap((sender) =>
      take({ data: "", sender }).map(() => sender),
    );
  expect(heard()).toEqual(["https://a.example"]);
  // Each report gets a check of its own, since a device may send just one of the two for a
  // download.
  const [begins, ends] = page("https://b.example/app.apk");
  for (const report of [begins, ends]) {
    const device = createSenderCheck("https://a.example/start");
    if (report) device.follow(report);
    expect(device.take({ data: "advert", sender: "https://b.example" })).toEqual([]);
    expect(device.take({ data: "page", sender: "https://a.example" })).toHaveLength(1);
  }
  // The messages held back since the first `heard()` are sorted here: the new page's is released,
  // the one from "null" is dropped.
  const early = page("https://b.example/").flatMap(follow);
  expect(early.map(({ sender }) => sender)).toEqual(["https://b.example/done?x=1"]);
  expect(heard()).toEqual(["https://b.example/done?x=1"]);
  expect(page("about:blank").flatMap(follow)).toEqual([]);
  expect(heard()).toEqual([]);
});
