/*
 * Starts the app: startApp sets up logging and device parts, reads the compiled configuration,
 * creates the store with its root component, and registers that root with the host. The host must
 * be installed before, and on the web the mobile parts must be loaded unless the device is a
 * television. Work that can wait is left until home has loaded.
 */
import { compiledConfiguration } from "@sunvale/config/compiled/configuration";
import { isTabletWindow } from "@sunvale/foundation/device/tablet";
import { consoleSink } from "@sunvale/foundation/logging/consoleSink";
import { addSink } from "@sunvale/foundation/logging/glintCore";
import { GlintLogLevel } from "@sunvale/foundation/logging/levels";
import { drawOnDemand } from "@sunvale/foundation/plugins/drawOnDemand";
import { getHost } from "@sunvale/host/current";
import { isTV, isTvOSPlatform } from "@sunvale/host/platform";
import { loadFilm } from "@sunvale/plugins/player/loadFilm";
import { PlayableScreen } from "@sunvale/plugins/player/PlayableScreen";
import { homeLoaded } from "@sunvale/rendering/screens/components-map/ScreenLoadingMeasurements";
import { registerPlayable } from "@sunvale/rendering/screens/playablePort";
import { River } from "@sunvale/rendering/screens/River";
import { LogBox } from "react-native";
import { AppContainer } from "./creation/AppContainer";
import { getAppleTVParts } from "./creation/appleTVParts";
import { appPlugins } from "./creation/appPlugins";
import { ContentScreen } from "./creation/ContentScreen";
import { createSunvaleApp } from "./creation/createKiteframeApp";
import { createOrvoApp, renderOrvoApp } from "./creation/createOrvoApp";
import { DisplayError } from "./creation/DisplayError";
import { getMobileParts } from "./creation/mobileParts";
import { expectRemoteContextData } from "./startup/configuration/runtimeConfiguration";
import { loadAhead } from "./startup/loadAhead";

/**
 * The controller sits behind loadFilm's promise, so naming it in COMPONENTS does not need the film
 * code at hand.
 */
const PlayerController = drawOnDemand(async () => (await loadFilm()).PlayerController);

const COMPONENTS = { AppContainer, ContentScreen, DisplayError, PlayerController, River };

/** Builds the app from the configuration that ships with it, and hands it to the device. */
export function startApp(): void {
  // The sink is added first, so that messages from the steps below reach the console.
  addSink("console", consoleSink, __DEV__ ? GlintLogLevel.verbose : GlintLogLevel.warning);
  if (isTvOSPlatform()) getAppleTVParts().installAppleTV();
  const { appRegistry, settings } = getHost();
  // Settings are compared as text: the string "true" counts, a boolean would not.
  if (settings.disable_warning_overlay === "true") LogBox.ignoreAllLogs();
  // The URLs are split off because they go into appSettings, not among createOrvoApp's options.
  // Televisions skip getMobileParts, which on the web throws if nothing was loaded.
  const { runtimeConfigurationUrls, ...configuration } = compiledConfiguration(
    undefined,
    isTV() ? undefined : getMobileParts().lookFor(isTabletWindow()),
  );
  expectRemoteContextData(runtimeConfigurationUrls);
  // Has to come first: on Android, creating the app tells the host that it is ready.
  const OrvoApp = createSunvaleApp();
  registerPlayable(PlayableScreen);
  const App = createOrvoApp({
    ...configuration,
    components: COMPONENTS,
    plugins: appPlugins(),
    appSettings: { runtimeConfigurationUrls },
    OrvoApp,
  });
  // No appMountId is given, so this registers the app without running it.
  renderOrvoApp({ App, appRegistry });
  // The first report ends the subscription, so loadAhead runs once even if home loads again.
  const stopWaiting = homeLoaded.subscribe(() => {
    stopWaiting();
    loadAhead();
  });
}
