import { APP } from "@sunvale/host/appIdentity";
import { getHost } from "@sunvale/host/current";
import type { RuntimeConfigurationUrls } from "../formats";
import { idOf } from "./ids";

/** Where the service is: its public address, unless the build or the device names another. */
export const serviceOrigin = (): string =>
  (getHost().settings.serviceOrigin || APP.serviceOrigin).replace(/\/+$/, "");

/** Identifies the app and its account, which decide where the app's files are. */
export interface AppIdentity {
  accountId: string;
  bundleIdentifier: string;
  store: string;
  versionName: string;
  familyId: string;
}

/** The id may come from outside, so it must not change the rest of the path. */
function segment(id: string): string {
  if (id === "." || id === "..") throw new Error(`${id} names no layout`);
  return encodeURIComponent(id);
}

/** The addresses of an app's files at the service. */
export function appFiles(origin: string, app: AppIdentity = APP) {
  const account = `${origin}/orvo/accounts/${app.accountId}`;
  const build = `${account}/apps/${app.bundleIdentifier}/${app.store}/${app.versionName}`;
  const family = `${account}/app_families/${app.familyId}`;
  return {
    layout: (id = "layout") => `${build}/layouts/${segment(id)}.json`,
    cellStyles: (layoutId: string) => `${family}/layouts/${segment(layoutId)}/cell_styles.json`,
    remoteConfigurations: `${build}/remote_configurations/remote_configurations.json`,
    /** Phones have a theme of their own, in a folder named after the layout's id. */
    pluginConfigurations: (layoutId = "") =>
      [
        `${build}/plugin_configurations`,
        layoutId && segment(layoutId),
        "plugin_configurations.json",
      ]
        .filter(Boolean)
        .join("/"),
    pipesEndpoints: `${family}/data_source_providers/endpoints.json`,
    texts: (language: string) => `${build}/localizations/${language}.json`,
  };
}

/** Phones and tablets have layouts of their own: they play films above their screens. */
export type DeviceKind = "tv" | "mobile" | "tablet";

export const LAYOUT_IDS: Record<DeviceKind, string> = {
  tv: idOf("layout"),
  mobile: idOf("layout/mobile"),
  tablet: idOf("layout/tablet"),
};

/** The addresses of the files for one kind of device. */
export function runtimeConfigurationUrls(origin: string, device: DeviceKind = "tv") {
  const files = appFiles(origin);
  const layoutId = device === "tv" ? undefined : LAYOUT_IDS[device];
  return {
    remote_configurations_url: files.remoteConfigurations,
    plugin_configurations_url: files.pluginConfigurations(layoutId),
    cell_styles_url: files.cellStyles(LAYOUT_IDS[device]),
    layout_url: files.layout(layoutId),
    pipes_endpoints_url: files.pipesEndpoints,
  } satisfies RuntimeConfigurationUrls;
}

/** The app for phones also runs on tablets, so it gets the addresses for both. */
export function mobileConfigurationUrls(origin: string): RuntimeConfigurationUrls {
  const tablet = runtimeConfigurationUrls(origin, "tablet");
  return {
    ...runtimeConfigurationUrls(origin, "mobile"),
    tablet_cell_styles_url: tablet.cell_styles_url,
    tablet_layout_url: tablet.layout_url,
  };
}
