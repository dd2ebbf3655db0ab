import type { CellStyle, ConfigurationValues } from "../formats";
import { isEmptyOrNil } from "./transforms";

interface Section {
  /** The key that took the place of a former one. */
  updated_keys?: Readonly<Record<string, string>> | null;
}

type Values = ConfigurationValues | null | undefined;

const remap =
  (isMeant: (former: unknown, current: unknown) => boolean) =>
  (section: Section | null | undefined, values: Values): ConfigurationValues => {
    const result = { ...values };
    for (const [former, current] of Object.entries(section?.updated_keys ?? {})) {
      if (isMeant(result[former], result[current])) result[current] = result[former];
    }
    return result;
  };

/** Copies the values of a component's former keys to the current ones. */
export const remapUpdatedStyles = remap((former) => Boolean(former));

const remapSection = remap((former, current) => !isEmptyOrNil(former) && isEmptyOrNil(current));

/** The same for a cell style. If it holds both keys, the current one wins. */
export const remapUpdatedKeys = (
  manifest: { assets?: Section; styles?: Section },
  configuration: CellStyle["configuration"],
): CellStyle["configuration"] => ({
  ...configuration,
  assets: remapSection(manifest.assets, configuration.assets),
  styles: remapSection(manifest.styles, configuration.styles),
});
