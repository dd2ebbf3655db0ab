import type { UIComponentRecord } from "@sunvale/config/formats";
import { flattenFields } from "@sunvale/config/manifest/fieldTypes";
import { isRecord } from "@sunvale/config/values/isRecord";
import { populateConfigurationValues, populateStyles } from "@sunvale/config/values/populate";
import { useMemo } from "react";
import { useLocalizedStrings } from "../localization/localizedStrings";
import type { TargetScreen } from "../navigation/model";
import { usePickFromState } from "../store/storeHooks";
import { memberOf } from "../values/memberOf";
import type { PluginRecord } from "./model";

type Fields = Parameters<typeof populateConfigurationValues>[0];
type Values = Record<string, unknown>;

interface Section {
  fields?: Fields;
}

/** The parts of a plugin's manifest that these functions read. */
export interface ConfigurationManifest {
  custom_configuration_fields?: Fields;
  localizations?: Section;
  assets?: Section;
  general?: Section;
  styles?: Section;
  advertising?: Section;
  rules?: Section;
}

const readSection = (
  source: unknown,
  fields: Fields = [],
  section: SectionName,
  skipDefaults: boolean,
): Values => populateConfigurationValues(fields, memberOf(source, section) ?? {}, skipDefaults);

/** A plugin's configured values and its manifest's defaults, for code outside of components. */
export const parsePluginConfiguration = (
  plugin: PluginRecord | undefined,
  manifest: ConfigurationManifest | undefined,
): Values => populateStyles(manifest?.custom_configuration_fields ?? [], plugin?.configuration);

type Texts = Readonly<Record<string, string | null | undefined>>;

/** The manifest's texts are English. */
function defaultTexts(manifest: ConfigurationManifest | undefined): { en?: Values } {
  const fields = manifest?.localizations?.fields;
  if (!fields) return {};
  const texts = flattenFields(fields).map(({ key, initial_value }) => [key, initial_value]);
  return { en: Object.fromEntries(texts) };
}

/**
 * Reads the texts of a dialog. A text that the viewer's language lacks is shown in English, because a button without a
 * text cannot be understood.
 */
export function dialogTexts(localizations: Texts, manifest: ConfigurationManifest) {
  const { en: english } = defaultTexts(manifest);
  return (name: string): string => String(localizations[name] || english?.[name] || "");
}

function valueOver(value: unknown, fallback: unknown): unknown {
  if (isRecord(value) && isRecord(fallback)) return mergeConfigured(value, fallback);
  return value === null || value === undefined || Number.isNaN(value) ? fallback : value;
}

/**
 * Keeps the configured members first and in their order. A missing member, null, or a number that is not valid is
 * replaced by the default, if there is one.
 */
export function mergeConfigured(configured: unknown, defaults: Values): Values {
  if (!isRecord(configured)) return defaults;
  const merged = new Map<string, unknown>();
  for (const key of new Set([...Object.keys(configured), ...Object.keys(defaults)])) {
    const value = configured[key];
    merged.set(key, Object.hasOwn(defaults, key) ? valueOver(value, defaults[key]) : value);
  }
  return Object.fromEntries(merged);
}

const isText = (entry: [string, unknown]): entry is [string, string | null] =>
  typeof entry[1] === "string" || entry[1] === null;

/** The layout tool stores a text of digits as a number. */
const withText = ([name, value]: [string, unknown]): [string, unknown] => [
  name,
  typeof value === "number" ? String(value) : value,
];

/** A plugin's texts by language. */
const toTexts = (values: Values): Record<string, Texts | null> =>
  Object.fromEntries(
    Object.entries(values).map(([language, texts]) => [
      language,
      isRecord(texts)
        ? Object.fromEntries(Object.entries(texts).map(withText).filter(isText))
        : null,
    ]),
  );

/** A plugin's configuration, with its texts in the device's language; the manifest only adds English ones. */
export function usePluginConfiguration(identifier: string, manifest?: ConfigurationManifest) {
  const { plugins } = usePickFromState("plugins");
  // biome-ignore lint/correctness/useExhaustiveDependencies: a plugin's identifier and manifest are constants of its module
  const plugin = useMemo(
    () => Array.from(plugins).find((record) => record.identifier === identifier),
    [plugins],
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: a plugin's identifier and manifest are constants of its module
  const configurationFields = useMemo(() => parsePluginConfiguration(plugin, manifest), [plugin]);
  const configured = memberOf(plugin?.configuration, "localizations");
  // biome-ignore lint/correctness/useExhaustiveDependencies: a plugin's identifier and manifest are constants of its module
  const texts = useMemo(
    () => toTexts(mergeConfigured(configured, defaultTexts(manifest))),
    [configured],
  );
  return { configurationFields, localizations: useLocalizedStrings({ localizations: texts }) };
}

type SectionName = "assets" | "general" | "styles" | "advertising" | "rules";

type Sections = Record<SectionName, Values>;

/** The configuration of a component or screen of the layout, with its manifest's defaults, and its own texts. */
export function useLayoutConfiguration(
  record: UIComponentRecord | TargetScreen | undefined,
  manifest?: ConfigurationManifest,
  { skipDefaults = false }: { skipDefaults?: boolean } = {},
) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: the manifest is a constant of its module
  const sections = useMemo(() => {
    const read = (section: SectionName) =>
      readSection(record, manifest?.[section]?.fields, section, skipDefaults);
    const all: Sections = {
      assets: read("assets"),
      general: read("general"),
      styles: read("styles"),
      advertising: read("advertising"),
      rules: read("rules"),
    };
    return all;
  }, [record]);
  return {
    ...sections,
    localizations: useLocalizedStrings({ localizations: record?.localizations }),
  };
}
