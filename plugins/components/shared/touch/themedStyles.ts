import type { ConfigurationValues, UIComponentRecord } from "@sunvale/config/formats";
import { populateConfigurationValues } from "@sunvale/config/values/populate";
import { mergeStyles } from "@sunvale/foundation/theme/appStyles";
import type { ThemeValues } from "@sunvale/foundation/theme/themeContext";
import type { ComponentManifest } from "../componentConfiguration";

/** A component's styles on phones: what neither they nor the manifest set comes from the theme. */
export const themedStyles = (
  manifest: ComponentManifest,
  { styles }: Pick<UIComponentRecord, "styles">,
  theme: ThemeValues,
): ConfigurationValues =>
  mergeStyles(theme, populateConfigurationValues(manifest.styles.fields, styles));
