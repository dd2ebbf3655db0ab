/*
 * Checks the order and identity of the plugins that phones get on iOS and Android. Each run
 * installs a host, creates an app and reads the merged plugin list back from the store.
 */
import { exportPlugin } from "@sunvale/foundation/plugins/pluginTypes";
import { appStore } from "@sunvale/foundation/store/appStore";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { expect, test } from "vitest";
import { createOrvoApp } from "../createOrvoApp";
import { loadMobileParts } from "../mobileParts";

// Outside the test, whose time is limited: a busy machine needs long to load so much code.
await loadMobileParts();

/** Layouts, cell styles and configurations name the plugins of phones by these identifiers. */
const PLUGINS = [
  "OfflineExperience, general, offline-experience",
  "BottomTabsMenu, menu, kiteframe-bottom-tabs",
  "SideMenu, menu, kiteframe_side_menu",
  "NavBar, nav_bar, kiteframe_kestova_navbar",
  "Tabs, general, kiteframe-tabs",
  "WebviewComponent, ui_component, webview_component",
  "WebviewScreen, general, webview_screen_kf",
  "Mosaic Cell 1, cell_builder, cell_1_mobile",
  "Mosaic Cell 2, cell_builder, cell_2_mobile",
  "Mosaic Cell 3, cell_builder, cell_3_mobile",
  "Toggle LifeCycle Plugin, ui_component, kiteframe-toggle-plugin-lifecycle",
  "Native Share, general, native_share_action",
  "Continue Watching, general, continue-watching",
  "Video Details, ui_component, video-details-kf",
];

test.each(["ios", "android"])(
  "%s has its own plugins after those of every device, and before the app's",
  (os) => {
    // The host comes before the app, so that code asking for the platform during creation finds
    // this one.
    installHost(createMemoryHost({ os, isTV: false }));
    // The first plugin has the identifier of a core plugin, so mergePlugins drops it; "extra" is
    // unknown there and stays, at the end.
    createOrvoApp({
      plugins: [
        exportPlugin("continueWatching", {}, "general", "continue-watching"),
        exportPlugin("extra", {}, "general", "extra"),
      ],
    });
    const plugins = appStore.get("plugins");
    const names = plugins.map(({ name, type, identifier }) => `${name}, ${type}, ${identifier}`);
    // If the marker is not found, indexOf gives -1 and the slice starts at 0, so the comparison
    // covers the whole list.
    const after = names.indexOf("localFavourites, general, local_storage_favourites_action") + 1;
    expect(names.slice(after)).toEqual([...PLUGINS, "extra, general, extra"]);
    // Catches an import that came out undefined; an empty object, as "extra" has, still passes.
    expect(plugins.every(({ module }) => module)).toBe(true);
  },
);
