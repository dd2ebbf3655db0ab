const REPLACEMENTS: Record<string, string> = {
  styles: "",
  localizations: '. Use "remoteConfigurations: {localizations}" instead of this',
};

/** What to tell whoever still reads one of the store's deprecated members. */
export function deprecationWarnings(keys: readonly string[]): string[] {
  return keys
    .filter((key) => Object.hasOwn(REPLACEMENTS, key))
    .map((key) => `trying to read "${key}" which is deprecated${REPLACEMENTS[key]}`);
}
