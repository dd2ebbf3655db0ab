import type { AppLayout, CellStyles } from "../formats";
import { appFiles, type DeviceKind, LAYOUT_IDS, runtimeConfigurationUrls } from "./addresses";
import { pipesEndpoints } from "./endpoints";
import { feedAddress } from "./feeds";
import { cellStyles as mobileCellStyles } from "./mobile/cellStyles";
import * as mobileNavigations from "./mobile/navigations";
import { screens as mobileScreens } from "./mobile/screens";
import { pluginConfigurations } from "./pluginConfigurations";
import { remoteConfigurations } from "./remoteConfigurations";
import { screenId } from "./sections";
import { texts } from "./texts";
import { cellStyles as tvCellStyles } from "./tv/cellStyles";
import { menu } from "./tv/menu";
import { screens as tvScreens } from "./tv/screens";

interface Look extends Required<Pick<AppLayout, "navigations">> {
  screens: typeof tvScreens;
  cellStyles: CellStyles;
}

const LOOKS: Record<DeviceKind, Look> = {
  tv: { screens: tvScreens, navigations: [menu], cellStyles: tvCellStyles },
  mobile: {
    screens: mobileScreens,
    navigations: Object.values(mobileNavigations),
    cellStyles: mobileCellStyles,
  },
};

const layout = (origin: string, device: DeviceKind): AppLayout => ({
  id: LAYOUT_IDS[device],
  api_version: "v2",
  screens: LOOKS[device].screens(origin, feedAddress(origin)),
  navigations: LOOKS[device].navigations,
  content_types: {
    video: { screen_id: screenId("player") },
    channel: { screen_id: screenId("player") },
    audio: { screen_id: screenId("player") },
    series: { screen_id: screenId("details") },
    collection: { screen_id: screenId("collection") },
    genre: { screen_id: screenId("genre") },
    ...(device === "mobile" && { link: { screen_id: screenId("page") } }),
  },
});

/** The configuration files as the service at this address serves them to one kind of device. */
export const configurationFiles = (origin: string, device: DeviceKind = "tv") => ({
  layout: layout(origin, device),
  pluginConfigurations: pluginConfigurations(origin, device),
  remoteConfigurations: remoteConfigurations(
    origin,
    Object.fromEntries(
      Object.keys(texts).map((language) => [language, appFiles(origin).texts(language)]),
    ),
  ),
  cellStyles: LOOKS[device].cellStyles,
  pipesEndpoints: pipesEndpoints(origin),
  runtimeConfigurationUrls: runtimeConfigurationUrls(origin, device),
});
