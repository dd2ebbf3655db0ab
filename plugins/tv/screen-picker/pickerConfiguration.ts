/*
 * Turns a component's raw styles into the one flat record that the picker's style code reads, and
 * shares it through a React context. parseConfiguration passes the styles through the shared
 * helpers together with the manifest's section, and applyFontConfig then reduces the font entries
 * to those with one prefix. The hook reads the context, and parses empty styles where no provider
 * has set a value.
 */
import type { ConfigurationValues, UIComponentRecord } from "@sunvale/config/formats";
import { populateConfigurationValues, populateStyles } from "@sunvale/config/values/populate";
import { remapUpdatedStyles } from "@sunvale/config/values/updatedKeys";
import { createContext, useContext, useMemo } from "react";
import { fontWord } from "../../shared/fontWords";
import { getManifest, LOOP } from "./manifest";

/** The picker's styles by name, with the fonts of the running platform. */
export type ScreenPickerConfiguration = ConfigurationValues;

const FONT_NAMES = ["font_family", "font_size", "line_height", "letter_spacing"];

/**
 * If the prefix were "tv_", "tv_font_size" would become "font_size", while a font entry without
 * that prefix is dropped.
 */
export function applyFontConfig(record: ConfigurationValues): ScreenPickerConfiguration {
  const prefix = `${fontWord("screenPicker")}_`;
  const entries = Object.entries(record);
  const isFont = ([key]: [string, unknown]) => FONT_NAMES.some((name) => key.includes(name));
  // The labels' colours for each state have a font's name in their keys too, but another ending.
  const fonts = entries
    .filter((entry) => isFont(entry) && entry[0].includes(prefix))
    .map(([key, value]): [string, unknown] => [key.replace(prefix, ""), value]);
  return Object.fromEntries([...fonts, ...entries.filter((entry) => !isFont(entry))]);
}

export function parseConfiguration({ styles }: Pick<UIComponentRecord, "styles">) {
  const section = getManifest().styles;
  const configured = populateConfigurationValues(LOOP, remapUpdatedStyles(section, styles), true);
  return applyFontConfig(populateStyles(section.fields, configured));
}

export const ConfigurationContext = createContext<ScreenPickerConfiguration | null>(null);

export function useScreenPickerConfiguration(): ScreenPickerConfiguration {
  const value = useContext(ConfigurationContext);
  // The memo keeps the fallback the same object between renders.
  return useMemo(() => value ?? parseConfiguration({ styles: {} }), [value]);
}
