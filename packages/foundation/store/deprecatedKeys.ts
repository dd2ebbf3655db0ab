const REPLACEMENTS: Record<string, string> = {
  styles: "",
  localizations: '. Use "remoteConfigurations: {localizations}" instead of this',
};

/** The warnings for code that still reads deprecated members of the store. */
export function deprecationWarnings(keys: readonly string[]): string[] {
  return keys
    .filter((key) => Object.hasOwn(REPLACEMENTS, key))
    .map((key) => `trying to read "${key}" which is deprecated${REPLACEMENTS[key]}`);
}
