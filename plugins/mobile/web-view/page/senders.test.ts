import { expect, test } from "vitest";
import { createSenderCheck } from "./senders";

test("only the page is heard, also before it is reported, and while the next one loads", () => {
  const { follow, isPage } = createSenderCheck("https://a.example/start");
  const heard = () =>
    ["https://a.example", "https://b.example/done?x=1", "https://c.example", "null"].filter(isPage);
  expect(heard()).toEqual(["https://a.example"]);
  follow({ url: "https://b.example/", loading: true });
  expect(heard()).toEqual(["https://a.example", "https://b.example/done?x=1"]);
  follow({ url: "https://b.example/", loading: false });
  expect(heard()).toEqual(["https://b.example/done?x=1"]);
  follow({ url: "about:blank", loading: false });
  expect(heard()).toEqual([]);
});
