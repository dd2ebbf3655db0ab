/*
 * Checks how plugins and components are found by type, name or identifier, and which manifest a
 * device gets. The lookups take their plugins as arguments and need no store. Two things outlast a
 * call: the configuration written onto a plugin's module, and the wrappers kept for each decorator
 * and component.
 */
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { beforeEach, expect, test, vi } from "vitest";
import { generateManifest } from "./generateManifest";
import { findComponentByType, findPluginByIdentifier, findPluginByType } from "./lookup";
import type { PluginRecord } from "./model";

beforeEach(() => installHost(createMemoryHost({ os: "android", isTV: true })));

/**
 * Every call without a module makes a new object, so a configuration attached to one plugin's
 * module does not show up on another's.
 */
const plugin = (identifier: string, type: string, module: unknown = {}): PluginRecord => ({
  identifier,
  type,
  module,
  name: identifier,
  configuration: { of: identifier },
});

test("a type gives the module of its first plugin, with its configuration", () => {
  const [first, second] = [plugin("core", "player"), plugin("own", "player")];
  // The alias turns playable into player, and the first of the two matching plugins wins.
  expect(findPluginByType("playable", [first, second])).toBe(first.module);
  expect(first.module).toEqual({ __plugin_configuration: { of: "core" } });
  expect(findPluginByType("player", { second }, true)).toBe(second);
  expect(findPluginByType("menu", [first], true)).toEqual({});
  expect(findPluginByType("menu", [first])).toBeUndefined();
  // A frozen module refuses the new member without an error, so it comes back without a
  // configuration.
  expect(findPluginByType("player", [plugin("p", "player", Object.freeze({ a: 1 }))])).toEqual({
    a: 1,
  });
});

test("a component is found by its name, else by its plugin, and wrapped once", () => {
  type Component = () => string;
  const [grid, list]: Component[] = [() => "grid", () => "list"];
  const wrap = (name: string) =>
    vi.fn(
      (inner: Component): Component =>
        () =>
          `${name}(${inner()})`,
    );
  const [a, b] = [wrap("a"), wrap("b")];
  const find = (componentType: string | undefined) =>
    findComponentByType<Component>({
      componentType,
      components: { GridKf: grid },
      plugins: [
        plugin("grid-kf", "ui_component", list),
        plugin("list-kf", "ui_component", list),
        plugin("not-drawn", "general"),
      ],
      decorators: [a, b],
    });
  // The name becomes GridKf, which is among the components, so the plugin with the same
  // identifier, which would draw the list, is not used.
  expect(find("grid-kf")?.()).toBe("b(a(grid))");
  expect(find("list-kf")?.()).toBe("b(a(list))");
  expect(find("grid-kf")).toBe(find("grid-kf"));
  // The grid was looked up three times and the list once, but each was wrapped by this decorator
  // only once.
  expect(a).toHaveBeenCalledTimes(2);
  expect(["hero-kf", "not-drawn", undefined].map(find)).toEqual([undefined, undefined, undefined]);
});

test("an identifier gives the whole record", () => {
  const one = plugin("one", "general");
  expect(findPluginByIdentifier("one", [one])).toBe(one);
  // An empty identifier ends the search at once, even though a plugin has exactly that one.
  expect(findPluginByIdentifier("", [plugin("", "general")])).toBeUndefined();
});

// The television flag changes the result for android and ios. A browser reads the manifest of
// samsung_tv.
test.each([
  ["web", false, "samsung_tv"],
  ["lg_tv", false, "lg_tv"],
  ["android", true, "android_tv_for_kiteframe"],
  ["ios", true, "tvos_for_kiteframe"],
])("the manifest for %s (television: %s) is made for %s", (os, isTV, platform) => {
  installHost(createMemoryHost({ os, isTV }));
  const manifestConfig = (options: object) => options;
  expect(generateManifest({ manifestConfig, version: "1" })).toEqual({ platform, version: "1" });
});
