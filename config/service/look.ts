import type { AppLayout, CellStyles, LayoutFileScreen, NavigationRecord } from "../formats";
import {
  appFiles,
  LAYOUT_IDS,
  mobileConfigurationUrls,
  runtimeConfigurationUrls,
} from "./addresses";
import { pipesEndpoints } from "./endpoints";
import { type FeedAddress, feedAddress } from "./feeds";
import { type PluginLook, pluginConfigurations } from "./pluginConfigurations";
import { remoteConfigurations } from "./remoteConfigurations";
import { screenId } from "./sections";
import { LANGUAGES } from "./texts";

/** The parts of a layout that differ between televisions and phones. */
export interface Look extends PluginLook {
  screens: (origin: string, feed: FeedAddress) => LayoutFileScreen[];
  navigations: NavigationRecord[];
  cellStyles: CellStyles;
  /** The screens for types of entries that only these devices open. */
  contentTypes?: AppLayout["content_types"];
}

const layout = (
  origin: string,
  { device, screens, navigations, contentTypes }: Look,
): AppLayout => ({
  id: LAYOUT_IDS[device],
  api_version: "v2",
  screens: screens(origin, feedAddress(origin)),
  navigations,
  content_types: {
    video: { screen_id: screenId("player") },
    channel: { screen_id: screenId("player") },
    audio: { screen_id: screenId("player") },
    series: { screen_id: screenId("details") },
    collection: { screen_id: screenId("collection") },
    genre: { screen_id: screenId("genre") },
    ...contentTypes,
  },
});

/** The configuration files as the service at this address serves them to the devices of one look. */
export const filesOf = (origin: string, look: Look) => ({
  layout: layout(origin, look),
  pluginConfigurations: pluginConfigurations(origin, look),
  remoteConfigurations: remoteConfigurations(
    origin,
    Object.fromEntries(LANGUAGES.map((language) => [language, appFiles(origin).texts(language)])),
  ),
  cellStyles: look.cellStyles,
  pipesEndpoints: pipesEndpoints(origin),
  runtimeConfigurationUrls:
    look.device === "tv" ? runtimeConfigurationUrls(origin) : mobileConfigurationUrls(origin),
});
