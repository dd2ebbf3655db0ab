import { createTheme, type ThemeDefinition } from "@sunvale/foundation/theme/createTheme";
import { getManifest } from "./manifest";

export const configurationFields = () => getManifest().custom_configuration_fields;
export const pluginIdentifier = () => getManifest().identifier;

/** The app's sizes and colours, used wherever a screen or a component sets none of its own. */
export const defaultTheme: ThemeDefinition = {
  isTheme: true,
  id: "base-theme",
  getProps: (configuration) =>
    createTheme({ id: "base-theme", props: configurationFields() }).getProps(configuration),
};
