/*
 * Derives the manifest sections against which a configuration is checked, by applying the changes
 * of EARLIER_EDITION to the current player sections. Callers use getReferencePlayerManifest, which
 * needs no platform argument and can adjust the default values through overrides.
 */
import { changeFields } from "@sunvale/config/manifest/changeFields";
import {
  EARLIER_EDITION,
  playerSections,
  toManifestSections,
} from "@sunvale/config/manifest/defaults/playerSections";
import { modifyDefaultConfigValues } from "@sunvale/config/manifest/overrides";
import { platformManifest } from "../../../shared/platformManifest";

/** The keys that a player's configuration should contain on one platform. */
export function referenceManifestConfig({ platform }: { platform: string }) {
  // Localizations are passed on as they are; only general and styles go through EARLIER_EDITION.
  const { general, styles, localizations } = playerSections(platform);
  return toManifestSections({
    general: changeFields(general, EARLIER_EDITION),
    styles: changeFields(styles, EARLIER_EDITION),
    localizations,
  });
}

const getReference = platformManifest((platform) => referenceManifestConfig({ platform }));

export const getReferencePlayerManifest = (
  overrides?: Parameters<typeof modifyDefaultConfigValues>[1],
) => (overrides ? modifyDefaultConfigValues(getReference(), overrides) : getReference());
