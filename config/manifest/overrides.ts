import { changeFields } from "./changeFields";
import type { ManifestField, ManifestFields } from "./fieldTypes";

type Section = ManifestFields | { readonly fields: ManifestFields };

/** The changed properties of a section's fields, by the fields' keys. */
type SectionOverrides = Readonly<Record<string, Partial<ManifestField>>>;

const fieldsOf = (section: Section): ManifestFields =>
  "fields" in section ? section.fields : section;

/** Copies the manifest with other properties, such as initial values, for some of its fields. */
export const modifyDefaultConfigValues = (
  manifest: Readonly<Record<string, Section>>,
  overrides: Readonly<Record<string, SectionOverrides | undefined>>,
): Record<string, Section> =>
  Object.fromEntries(
    Object.entries(manifest).map(([name, section]) => {
      const ownOverrides = overrides[name];
      if (!ownOverrides) return [name, section];
      const fields = changeFields(fieldsOf(section), ownOverrides);
      return [name, name === "custom_configuration_fields" ? fields : { fields }];
    }),
  );
