/*
 * Turns the flat configuration fields that share a prefix into the style of one text. The shared
 * style comes first, and the spacing, background, corners, alignment and case read here are laid
 * over it.
 */
import { SPACING_KEYS } from "@sunvale/config/manifest/textOptions";
import { toNumber } from "@sunvale/foundation/values/numbers";
import { asText, toCamelCase, toSnakeCase } from "@sunvale/foundation/values/text";
import type { ReactNode } from "react";
import { Text, type TextStyle } from "react-native";
import { readTextStyle } from "../../../shared/textStyle";
import type { OverlayConfiguration } from "../configuration";

interface OrvoTextProps {
  configuration: OverlayConfiguration;
  prefix: string;
  children: ReactNode;
}

/**
 * Only words from these lists reach the style. An unknown alignment stays undefined, and a
 * transform such as "default" becomes "none".
 */
const ALIGNMENTS = ["left", "center", "right"] as const;
const TRANSFORMS = ["uppercase", "lowercase", "capitalize"] as const;

/** A text with the styles of its fields, which may also switch it off. */
export function OrvoText({ configuration, prefix, children }: OrvoTextProps) {
  const get = (name: string) => configuration[`${prefix}_${name}`];
  // A missing field counts as switched off too, so a misspelt prefix draws nothing.
  if (!get("enable")) return null;
  const spacing = SPACING_KEYS.map((name) => [toCamelCase(name), toNumber(get(toSnakeCase(name)))]);
  const look: TextStyle = {
    ...readTextStyle("playNext", prefix, (key) => configuration[key]),
    ...Object.fromEntries(spacing),
    backgroundColor: asText(get("background_color")),
    borderRadius: toNumber(get("corner_radius")),
    overflow: "hidden",
    textAlign: ALIGNMENTS.find((known) => known === get("text_alignment")),
    textTransform: TRANSFORMS.find((known) => known === get("text_transform")) ?? "none",
  };
  // A line count of 0 would lift the limit in React Native, so 0 and a missing value both become
  // 1.
  return (
    <Text numberOfLines={toNumber(get("number_of_lines")) || 1} style={look}>
      {children}
    </Text>
  );
}
