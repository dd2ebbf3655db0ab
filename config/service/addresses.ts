import { APP } from "@sunvale/host/appIdentity";
import type { RuntimeConfigurationUrls } from "../formats";
import { idOf } from "./ids";

/** The service's public address, when neither the build nor the page names another. */
export const PUBLIC_ORIGIN = "https://service.sunvale.example";

export const LAYOUT_ID = idOf("layout");

const ACCOUNT = `/orvo/accounts/${APP.accountId}`;
const BUILD = `${ACCOUNT}/apps/${APP.bundleIdentifier}/${APP.store}/${APP.versionName}`;
const FAMILY = `${ACCOUNT}/app_families/${APP.familyId}`;

export const textsPath = (language: string) => `${BUILD}/localizations/${language}.json`;
export const cellStylesPath = `${FAMILY}/layouts/${LAYOUT_ID}/cell_styles.json`;

export const runtimeConfigurationUrls = (origin: string) =>
  ({
    remote_configurations_url: `${origin}${BUILD}/remote_configurations/remote_configurations.json`,
    plugin_configurations_url: `${origin}${BUILD}/plugin_configurations/plugin_configurations.json`,
    cell_styles_url: `${origin}${cellStylesPath}`,
    layout_url: `${origin}${BUILD}/layouts/layout.json`,
    pipes_endpoints_url: `${origin}${FAMILY}/data_source_providers/endpoints.json`,
  }) satisfies RuntimeConfigurationUrls;
