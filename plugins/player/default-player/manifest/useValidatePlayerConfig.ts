/*
 * Compares a player's configuration with the reference manifest and logs the keys that it lacks.
 * The hook does this once after mounting, so a configuration that changes later is not checked
 * again, and an undefined one is treated as empty.
 */
import type { ConfigurationValues } from "@sunvale/config/formats";
import { flattenFields } from "@sunvale/config/manifest/fieldTypes";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import { useEffect } from "react";
import { Categories, createLogger, Subsystem } from "../logging";
import { getReferencePlayerManifest } from "./referenceManifest";

const DOCUMENTATION = "https://docs.sunvale.example/plugins/player";

const logger = createLogger({ category: Categories.PLAYER, subsystem: Subsystem });

/** Logs the keys that are missing in the configuration. Playback continues without them. */
export function useValidatePlayerConfig(configuration: ConfigurationValues | undefined): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each player
  useEffect(() => {
    // React would unmount the tree if an error escaped from an effect without an error boundary,
    // so a failed check is only logged.
    try {
      logger.info({
        message: `Missing following configuration properties. Some elements of the player may not work correctly. Check KiteframePlayerPlugin for the configuration reference ${DOCUMENTATION}`,
        data: findMissingKeys(configuration ?? {}),
      });
    } catch (error) {
      const message = `Failed to validate player configuration. ${messageOf(error)}`;
      logger.error({ message, data: error });
    }
  }, []);
}

/** Reports only keys that every version of the player needs. */
export function findMissingKeys(configuration: ConfigurationValues): string[] {
  // A section is either an object with fields or a bare list.
  const sections = Object.values(getReferencePlayerManifest());
  const fields = sections.flatMap((section) =>
    flattenFields("fields" in section ? section.fields : section),
  );
  // The set is needed because custom_configuration_fields repeats keys of other sections. A key
  // with the value null counts as present.
  return [...new Set(fields.map(({ key }) => key))].filter(
    (key) => !Object.hasOwn(configuration, key),
  );
}
