import type { ConfigurationValues } from "@sunvale/config/formats";
import { isEmpty } from "@sunvale/foundation/values/isEmpty";
import { asText } from "@sunvale/foundation/values/text";
import { isTV } from "@sunvale/host/platform";
import type { TextStyle, ViewStyle } from "react-native";
import { readTextStyle } from "../shared/textStyle";
import { screenLogger } from "./loggers";

interface StyleKey {
  key: string;
  /** The component's styles, as the layout has them. */
  obj: ConfigurationValues;
  isFocused?: boolean;
}

/** The value of a key; a focused element may have values of its own. */
export function valueFromObject({ key, obj, isFocused = false }: StyleKey): unknown {
  const given = [...(isFocused ? [`${key}_focused`] : []), key].map((name) => obj[name]);
  return given.find((value) => !isEmpty(value) && !Number.isNaN(value));
}

/** Numbers may be written as texts. */
export function handleStyleType(value: unknown): unknown {
  if (typeof value !== "string" || value === "") return value;
  const number = Number(value);
  return Number.isNaN(number) ? value : number;
}

export function getAsNumber(value: unknown, key: string): number | null {
  const converted = handleStyleType(value);
  if (typeof converted === "number") return converted;
  if (converted !== "") {
    const message = `Expected number but got something else: ${value} for key: ${key}`;
    screenLogger.warning({ message, data: converted });
  }
  return null;
}

type Size = number | `${number}%`;

/** Anything but a number or a percentage makes native devices fail to draw. */
export function sizeFromObject(from: StyleKey): Size | undefined {
  const value = handleStyleType(valueFromObject(from));
  return typeof value === "number" || isShare(value) ? value : undefined;
}

const isShare = (value: unknown): value is Size =>
  typeof value === "string" && /^[\d.]+%$/.test(value);

/** How an element looks by the keys that begin with its prefix; what they leave out stays as it is. */
export function mapViewKeyToStyle({ key: prefix, ...from }: StyleKey): ViewStyle {
  const read = (suffix: string) => valueFromObject({ ...from, key: prefix + suffix });
  const size = (suffix: string) => sizeFromObject({ ...from, key: prefix + suffix });
  const style: ViewStyle = {
    backgroundColor: asText(read("_background_color")),
    borderRadius: size("_radius"),
    borderWidth: getAsNumber(read("_border"), `${prefix}_border`) ?? undefined,
    borderColor: asText(read("_border_color")),
    marginBottom: size("_bottom_margin"),
    height: size("_height"),
    width: size("_width"),
  };
  return Object.fromEntries(Object.entries(style).filter(([, value]) => value !== undefined));
}

/** The style of an element's text. What is not set gets a legible default, since no theme applies here. */
export const mapLabelKeyToStyle = ({ key: prefix, ...from }: StyleKey): TextStyle =>
  readTextStyle("account", prefix, (key) => valueFromObject({ ...from, key }), {
    color: "#efefef",
    fontSize: isTV() ? 28 : 14,
  });
