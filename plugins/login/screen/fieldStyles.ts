import type { ConfigurationValues } from "@sunvale/config/formats";
import { toNumber } from "@sunvale/foundation/values/numbers";
import { filterObj, mapKeys, partitionByKeys } from "@sunvale/foundation/values/records";
import { asText } from "@sunvale/foundation/values/text";
import { platformSelect } from "@sunvale/host/platform";
import type { TextStyle } from "react-native";

type Values = Readonly<ConfigurationValues>;

/** The look of a text field, for screens on which viewers type. */
export const inputFieldStyle = (values: Values): TextStyle => ({
  fontFamily: asText(
    platformSelect({ ios: values.fields_font_ios, android: values.fields_font_android }),
  ),
  fontSize: toNumber(values.fields_font_size),
  color: asText(values.fields_font_color),
  backgroundColor: "transparent",
  width: 250,
  height: 50,
  borderBottomWidth: 1,
  borderBottomColor: asText(values.fields_separator_color) ?? "#A9A9A9",
  marginBottom: 10,
  paddingHorizontal: 15,
  alignSelf: "center",
});

/** The colours of a text field. An ending names those of one that has a text or the focus. */
export const fieldColors = (prefix: string, values: Values) => ({
  backgroundColor: asText(values[`${prefix}_background`]),
  backgroundColor_filled: asText(values[`${prefix}_background_filled`]),
  backgroundColor_focused: asText(values[`${prefix}_background_focused`]),
  borderColor: asText(values[`${prefix}_border_color`]),
  borderColor_filled: asText(values[`${prefix}_border_color_filled`]),
  borderColor_focused: asText(values[`${prefix}_border_color_focused`]),
  placeholderColor: asText(values[`${prefix}_placeholder_color`]),
});

export const pickByKey = (text: string) => filterObj((key: string) => key.includes(text));

const withoutEnding = mapKeys((key) => key.split("_").slice(0, -1).join("_"));

/** Divides a field's style by the endings of its keys, and removes them. */
export function splitInputTypeStyles(style: Readonly<Record<string, unknown>>) {
  const [ofStates, others] = partitionByKeys(([key]) => /_focused|_filled/.test(key), style);
  return {
    focused: withoutEnding(pickByKey("_focused")(ofStates)),
    filled: withoutEnding(pickByKey("_filled")(ofStates)),
    default: others,
  };
}

/** The blank stays at the end of a line. */
export const withEndSpace = (text: string): string => `${text}\u00a0`;
