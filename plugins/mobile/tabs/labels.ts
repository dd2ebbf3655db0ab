import type { ConfigurationValues } from "@sunvale/config/formats";
import { textTransform } from "@sunvale/config/values/transforms";
import { capitalize as capitalise } from "@sunvale/foundation/values/text";
import { getPlatform } from "@sunvale/host/platform";
import type { TextStyle } from "react-native";
import { readTextStyle } from "../../shared/textStyle";

export { capitalise };

/** Stored configurations use both spellings. */
const FIRST_LETTER = ["capitalise", "capitalize"];

export const applyStringTransformation = (text: string | undefined, transform: string) =>
  text && FIRST_LETTER.includes(transform) ? capitalise(text) : textTransform(transform, text);

/** The configured value for the running system, from a key such as "text_label_active_ios_font_size". */
export const getStyleForPlatform =
  (configuration: ConfigurationValues) =>
  (prefix: string, suffix: string): unknown =>
    configuration[`${prefix}_${getPlatform()}_${suffix}`];

/** Without a configured font the label is bold, selected or not. */
export function getLabelStyle(configuration: ConfigurationValues, selected: boolean): TextStyle {
  const prefix = `text_label_${selected ? "active" : "default"}`;
  const hasFont = getStyleForPlatform(configuration)("text_label_active", "font_family");
  return {
    fontWeight: hasFont ? undefined : "bold",
    ...readTextStyle("tabs", prefix, (key) => configuration[key]),
  };
}
