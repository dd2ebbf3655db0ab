import { addSink } from "@sunvale/foundation/logging/glintCore";
import { localStorage } from "@sunvale/foundation/storage/storage";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { beforeEach, expect, it } from "vitest";
import { resolveRiverForScreenTypeResolver } from "./loginScreen";

const rivers = Object.fromEntries(
  ["device", "phone"].map((id) => [id, { id, type: `${id}-login` }]),
);
const contentTypes = {
  device_login: { screen_id: "device" },
  Phone: { screen_id: "phone" },
  lost: { screen_id: "gone" },
};

const log: unknown[] = [];

beforeEach(async () => {
  installHost(createMemoryHost({ os: "android", isTV: true }));
  log.length = 0;
  addSink("test", ({ event }) => log.push(event.message));
  await localStorage.setItem("type", "Device_Login", "login");
  await localStorage.setItem("lost", "lost", "login");
});

const search = { rivers, contentTypes, contextScreenType: "", fallbackScreenType: undefined };

it.each([
  ["finds the screen by a context key, whatever its case", "{{ctx/login.type}}", "", "device"],
  ["reads the middle of a longer path", "{{ctx/login.type.more}}", "", "device"],
  ["falls back when the key has no value", "{{ctx/login.none}}", "Phone", "phone"],
  ["falls back when the screen is missing", "{{ctx/login.lost}}", "Phone", "phone"],
  ["takes the fallback as it is written", "{{ctx/login.none}}", "phone", undefined],
  ["knows context keys only", "{{env/login.type}}", "", undefined],
  ["knows no type that every record inherits", "{{constructor/login.type}}", "Phone", "phone"],
])("%s", async (_, contextScreenType, fallbackScreenType, id) => {
  const screen = await resolveRiverForScreenTypeResolver({
    ...search,
    contextScreenType,
    fallbackScreenType,
  });
  expect(screen?.id).toBe(id);
});

it.each([
  [{ rivers: {} }, "river"],
  [{ contentTypes: {} }, "contentTypes"],
  [{}, "contextScreenType, check plugin styles configuraiton"],
])("says what is missing: %o", async (given, name) => {
  expect(await resolveRiverForScreenTypeResolver({ ...search, ...given })).toBeNull();
  expect(log).toEqual([
    `resolveRiverForScreenTypeResolver: invocation failed, parameter(s) was not passed: ${name}`,
  ]);
});
