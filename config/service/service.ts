import type { AppLayout } from "../formats";
import { appFiles, type DeviceKind, LAYOUT_IDS, runtimeConfigurationUrls } from "./addresses";
import { cellStyles } from "./cellStyles";
import { pipesEndpoints } from "./endpoints";
import { feedAddress } from "./feeds";
import { menu, screenId } from "./menu";
import { pluginConfigurations } from "./pluginConfigurations";
import { remoteConfigurations } from "./remoteConfigurations";
import { screens } from "./screens";
import { texts } from "./texts";

const layout = (origin: string, device: DeviceKind): AppLayout => ({
  id: LAYOUT_IDS[device],
  api_version: "v2",
  screens: screens(origin, feedAddress(origin), device),
  navigations: [menu],
  content_types: {
    video: { screen_id: screenId("player") },
    channel: { screen_id: screenId("player") },
    audio: { screen_id: screenId("player") },
    series: { screen_id: screenId("details") },
    collection: { screen_id: screenId("collection") },
    genre: { screen_id: screenId("genre") },
  },
});

/** The configuration files as the service at this address serves them to one kind of device. */
export const configurationFiles = (origin: string, device: DeviceKind = "tv") => ({
  layout: layout(origin, device),
  pluginConfigurations: pluginConfigurations(origin),
  remoteConfigurations: remoteConfigurations(
    origin,
    Object.fromEntries(
      Object.keys(texts).map((language) => [language, appFiles(origin).texts(language)]),
    ),
  ),
  cellStyles,
  pipesEndpoints: pipesEndpoints(origin),
  runtimeConfigurationUrls: runtimeConfigurationUrls(origin, device),
});
