/*
 * Builds a React Native text style from flat configuration keys whose spelling differs between
 * families of plugins. The family's table gives an ending for each property it supports, the
 * prefix and the ending make the key, and the caller's getter supplies the raw value. readProperty
 * converts that value by property, and whatever comes out as undefined gives way to the caller's
 * fallback.
 */
import { asColour } from "@sunvale/config/values/transforms";
import { toNumber, toSize } from "@sunvale/foundation/values/numbers";
import { asText } from "@sunvale/foundation/values/text";
import { getPlatform } from "@sunvale/host/platform";
import type { TextStyle } from "react-native";

type Property = "color" | "fontFamily" | "fontSize" | "lineHeight" | "letterSpacing";
type Keys = { readonly [Name in Property]?: string };

/** The endings of a text's keys, which differ between plugins; "*" stands for the device's name. */
const FAMILIES = {
  controls: {
    color: "_color",
    fontFamily: "_font_*",
    fontSize: "_fontsize_*",
    lineHeight: "_lineheight_*",
    letterSpacing: "_letterspacing_*",
  },
  playNext: {
    color: "_font_color",
    fontFamily: "_*_font_family",
    fontSize: "_font_size",
    lineHeight: "_line_height",
    letterSpacing: "_letter_spacing_*",
  },
  bottomTabs: {
    fontFamily: "_*_font_selector",
    fontSize: "_*_font_size",
    letterSpacing: "_*_letter_spacing",
  },
  sideMenu: { fontFamily: "_font_family", fontSize: "_font_size" },
  tabs: {
    color: "_*_font_color",
    fontFamily: "_*_font_family",
    fontSize: "_*_font_size",
    lineHeight: "_*_line_height",
    letterSpacing: "_*_letter_spacing",
  },
  signIn: { color: "_font_color", fontFamily: "_font_*", fontSize: "_font_size" },
  account: {
    color: "_title_color",
    fontFamily: "_title_text_font_*",
    fontSize: "_title_text_fontsize",
  },
} satisfies Record<string, Keys>;

function readProperty(property: string, value: unknown): number | string | undefined {
  if (property === "fontFamily") return asText(value);
  if (property === "color") return asColour(value);
  // A letter spacing of 0 counts as not set and becomes undefined, while a negative one is truthy
  // and is kept.
  return property === "letterSpacing" ? toNumber(value) || undefined : toSize(value);
}

type Fallbacks = { readonly [Name in Property]?: TextStyle[Name] };

/**
 * The style of a text, from the keys that begin with its prefix and may contain the device's name. The fallback
 * applies to invalid sizes and colours.
 */
export function readTextStyle(
  family: keyof typeof FAMILIES,
  prefix: string,
  get: (key: string) => unknown,
  fallbacks: Fallbacks = {},
): TextStyle {
  const platform = getPlatform();
  // Only the first "*" is replaced, which is enough as no ending has two. "title" with
  // "_fontsize_*" gives "title_fontsize_android" on Android.
  const given = Object.entries(FAMILIES[family]).map(([property, ending]) => [
    property,
    readProperty(property, get(`${prefix}${ending}`.replace("*", platform))),
  ]);
  // Undefined values must go before the spread, because a key that is present with undefined would
  // overwrite the fallback.
  return { ...fallbacks, ...Object.fromEntries(given.filter(([, value]) => value !== undefined)) };
}
