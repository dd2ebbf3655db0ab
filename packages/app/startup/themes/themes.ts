import { attempt } from "@sunvale/foundation/events/attempt";
import type { PluginList } from "@sunvale/foundation/plugins/model";
import { moduleOperation } from "@sunvale/foundation/plugins/operations";
import type { ThemeValues } from "@sunvale/foundation/theme/themeContext";
import { memberOf } from "@sunvale/foundation/values/memberOf";

const TABLET = "tablet_";

/**
 * On a tablet the values for tablets replace the others, and all other paddings are left out. Other devices ignore
 * them.
 */
export function withTabletValues(values: ThemeValues, isTablet: boolean): ThemeValues {
  const entries = Object.entries(values);
  const rest = entries.filter(([key]) => !key.startsWith(TABLET));
  if (!values.tablet_theme || !isTablet) return Object.fromEntries(rest);
  const tablet = entries
    .filter(([key, value]) => key.startsWith(TABLET) && key !== "tablet_theme" && value != null)
    .map(([key, value]) => [key.slice(TABLET.length), value]);
  return Object.fromEntries([...rest.filter(([key]) => !key.includes("padding_")), ...tablet]);
}

/** The themes that the plugins define, by id; the later plugin wins. */
export function makeThemes(plugins: PluginList, isTablet: boolean): Record<string, ThemeValues> {
  return Object.fromEntries(
    Array.from(plugins).flatMap(({ module, configuration }) => {
      const id = memberOf(module, "id");
      const getProps = moduleOperation(module, "getProps");
      if (memberOf(module, "isTheme") !== true || !id || !getProps) return [];
      const values = attempt(
        `The theme "${id}"`,
        (): ThemeValues => Object(getProps(configuration ?? {})),
      );
      return values ? [[String(id), withTabletValues(values, isTablet)]] : [];
    }),
  );
}
