import { getHost } from "@sunvale/host/current";
import { getPlatform, isWeb } from "@sunvale/host/platform";
import type { AppData } from "../store/model";
import { postAnalyticEvent } from "./bridge";
import { APPLICATION_EVENTS, ANALYTICS_LAUNCH_EVENTS as LAUNCH, LEGACY_EVENTS } from "./events";
import { analyticsUtilsLogger } from "./loggers";
import { replaceAnalyticsPropsNils } from "./properties";

/** The key to send, the value's key in the app data, and the device's constant to use if that value is missing. */
const LAUNCH_FIELDS = [
  [LAUNCH.VERSION, "version_name", "versionName"],
  [LAUNCH.BUILD_NUMBER, "buildVersion", "buildVersion"],
  [LAUNCH.BUNDLE_ID, "bundleIdentifier", "bundleIdentifier"],
  [LAUNCH.SDK_VERSION, "sdk_version", "sdkVersion"],
  [LAUNCH.KITEFRAME_VERSION, "kiteframeVersion", "kiteframeVersion"],
  [LAUNCH.LAYOUT_ID, "rivers_configuration_id", "riversConfigurationId"],
  [LAUNCH.ORVO_PLATFORM, "platform", "platform"],
  [LAUNCH.VERSION_NAME, "version_name", "versionName"],
  [LAUNCH.BUILD_VERSION, "build_version", "buildVersion"],
  [LAUNCH.UUID, "", "uuid"],
] as const;

function nativeConstants(): Record<string, unknown> | undefined {
  const { communication } = getHost();
  if (!communication) {
    analyticsUtilsLogger.warning("failed to initialize KiteframeCommunicationModule");
  }
  return communication?.constants;
}

/** The app's data that is sent with its start. */
export function generalEvents(appData: AppData): Record<string, unknown> {
  const constants = nativeConstants();
  if (!constants) return {};
  const read = (field: string, constant: string) => appData[field] || constants[constant];
  const version = read("version_name", "versionName");
  const name = read("app_name", "appName");
  return replaceAnalyticsPropsNils({
    ...Object.fromEntries(
      LAUNCH_FIELDS.map(([key, field, constant]) => [key, read(field, constant)]),
    ),
    [APPLICATION_EVENTS.APPLICATION_VERSION]: version && String(version),
    [APPLICATION_EVENTS.APPLICATION_NAME]: [getPlatform(), name].filter(Boolean).join(" | "),
  });
}

/** Web pages have no native side that reports the start. */
export function sendLaunchEvent({ payload }: { payload: AppData }): void {
  if (!nativeConstants() || !isWeb()) return;
  postAnalyticEvent(LEGACY_EVENTS.LAUNCH_APP, generalEvents(payload));
}
