import { flattenFields } from "@sunvale/config/manifest/fieldTypes";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { afterEach, expect, it } from "vitest";
import { getManifest as groupInfo } from "../cells/info/manifest";
import { getManifest as grid } from "../components/grid/manifest";
import { getManifest as group } from "../components/group/manifest";
import { getManifest as rail } from "../components/horizontal-list/manifest";
import { getManifest as theme } from "../theme/manifest";
import { getManifest as picker } from "../tv/screen-picker/manifest";
import { getManifest as menu } from "../tv/top-menu/manifest";

const run = (os: string, isTV: boolean) => installHost(createMemoryHost({ os, isTV }));

afterEach(() => Reflect.deleteProperty(globalThis, "__test_platform"));

it.each([
  ["rail", rail, "android_tv_for_kiteframe", "android_tv_for_kiteframe"],
  ["grid", grid, "samsung_tv", "android_for_kiteframe"],
  ["group", group, "android_for_kiteframe", "android_for_kiteframe"],
  ["menu", menu, "samsung_tv", "samsung_tv"],
  ["picker", picker, "samsung_tv", "samsung_tv"],
  ["theme", theme, "samsung_tv", "android_for_kiteframe"],
])("the %s has a manifest on devices without one of their own", (_, manifest, web, other) => {
  run("web", false);
  expect(manifest().platform).toBe(web);
  run("roku", true);
  expect(manifest().platform).toBe(other);
});

it("a manifest is made once for each kind of device, for its lowest version", () => {
  run("ios", true);
  const apple = rail();
  expect(apple).toMatchObject({ platform: "tvos_for_kiteframe", min_orvo_sdk: "6.7.0" });
  run("android", true);
  expect(rail()).toMatchObject({ platform: "android_tv_for_kiteframe", min_orvo_sdk: "9.6.0" });
  run("ios", true);
  expect(rail()).toBe(apple);
});

it.each([
  ["android", true, 49, 17],
  ["lg_tv", true, 49, 22],
  ["ios", false, 76, 42],
])("%s (on a TV: %s) has the fields of its kind of device", (os, isTV, infoFields, themeFields) => {
  run(os, isTV);
  const { styles, assets } = groupInfo();
  expect(flattenFields([...styles.fields, ...assets.fields])).toHaveLength(infoFields);
  expect(flattenFields(theme().custom_configuration_fields)).toHaveLength(themeFields);
});

it("the endless picker is tried out on the platform that a test names", () => {
  run("android", true);
  const keys = () => flattenFields(picker().styles.fields).map(({ key }) => key);
  expect(keys()).not.toContain("screen_picker_loop");
  Reflect.set(globalThis, "__test_platform", "android_tv");
  expect(keys()).toContain("screen_picker_loop");
  Reflect.set(globalThis, "__test_platform", "lg_tv");
  expect(keys()).not.toContain("screen_picker_loop");
});
