import type { ManifestField } from "@sunvale/config/manifest/fieldTypes";
import { color, number } from "@sunvale/config/manifest/makeFields";

export const CLEAR = "rgba(0, 0, 0, 0)";
export const WHITE = "rgba(255, 255, 255, 1)";

/** The shadow of a cell or its image: one field for Android, the others for iOS. */
export const shadowFields = (prefix: string, elevation = "Android elevation"): ManifestField[] => [
  number(`${prefix}_elevation`, elevation, 0),
  color(`${prefix}_shadow_color`, "Shadow color", CLEAR),
  number(`${prefix}_shadow_opacity`, "iOS shadow opacity", 0),
  number(`${prefix}_shadow_offset_width`, "iOS shadow offset width", 0),
  number(`${prefix}_shadow_offset_height`, "iOS shadow offset height", 0),
  number(`${prefix}_shadow_radius`, "iOS shadow radius", 0),
];
