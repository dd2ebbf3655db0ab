import { isField, isGroup, type ManifestField, type ManifestFields } from "./fieldTypes";

type Section = ManifestFields | { readonly fields: ManifestFields };

/** What a section's fields have instead of their own, by the fields' keys. */
type SectionOverrides = Readonly<Record<string, Partial<ManifestField>>>;

const fieldsOf = (section: Section): ManifestFields =>
  "fields" in section ? section.fields : section;

/** The manifest with other properties, such as initial values, for some of its fields. */
export const modifyDefaultConfigValues = (
  manifest: Readonly<Record<string, Section>>,
  overrides: Readonly<Record<string, SectionOverrides | undefined>>,
): Record<string, Section> =>
  Object.fromEntries(
    Object.entries(manifest).map(([name, section]) => {
      const ownOverrides = overrides[name];
      if (!ownOverrides) return [name, section];
      const fields = overrideFields(fieldsOf(section), ownOverrides);
      return [name, name === "custom_configuration_fields" ? fields : { fields }];
    }),
  );

const overrideFields = (fields: ManifestFields, overrides: SectionOverrides): ManifestFields =>
  fields.map((item) => {
    if (isGroup(item)) return { ...item, fields: overrideFields(item.fields, overrides) };
    return isField(item) ? { ...item, ...overrides[item.key] } : item;
  });
