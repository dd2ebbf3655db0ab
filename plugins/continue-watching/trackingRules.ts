import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { toNumber } from "@sunvale/foundation/values/numbers";
import { initializeConfig } from "./manifest";
import { validateUpdateFrequency } from "./records";

/** When the viewer's position in a film is stored. All values are in seconds. */
export interface TrackingRules {
  /** The distance from the last stored position at which the next one is stored. */
  readonly updateFrequency: number;
  /** The length of the film's end: who has reached it has watched the film. */
  readonly completionThreshold: number;
  /** Neither shorter films nor earlier positions are stored. */
  readonly minimumDuration: number;
  /** The time between two records of a paused film; undefined if they are not repeated. */
  readonly pauseInterval: number | undefined;
}

export function trackingRules(item: FeedEntry, configuration: unknown): TrackingRules {
  const config = initializeConfig(configuration);
  const threshold = "auto_resume_completion_threshold";
  return {
    updateFrequency: validateUpdateFrequency(memberOf(configuration, "update_frequency")),
    completionThreshold:
      toNumber(item.extensions?.[threshold]) || toNumber(memberOf(configuration, threshold)) || 0,
    minimumDuration: toNumber(config.minimum_auto_resume_content_duration) ?? 0,
    pauseInterval: config.send_heartbeat_on_pause
      ? validateUpdateFrequency(config.pause_event_heartbeat_interval)
      : undefined,
  };
}
