import { usePluginConfiguration } from "@sunvale/foundation/plugins/configurationHooks";
import { getManifest, IDENTIFIER } from "./manifest";

/** Seconds. */
const DURATION = 15;

export const useConfiguration = () => usePluginConfiguration(IDENTIFIER, getManifest());

export type OverlayConfiguration = ReturnType<typeof useConfiguration>["configurationFields"];

/** The length of the offer in seconds. An empty text switches the countdown off. */
export function useTotalDuration(): number {
  const duration = Number(useConfiguration().configurationFields.overlay_duration ?? DURATION);
  return Number.isNaN(duration) ? DURATION : duration;
}
