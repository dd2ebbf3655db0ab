export interface ManifestField {
  key: string;
  type: string;
  label?: string;
  initial_value?: unknown;
  [member: string]: unknown;
}

export interface ManifestFieldGroup {
  group: true;
  label: string;
  tooltip?: string;
  folded: boolean;
  fields: ManifestFields;
  rules?: string;
  conditional_fields?: readonly object[];
}

export type ManifestFields = readonly (ManifestField | ManifestFieldGroup)[];

export const isGroup = (item: ManifestField | ManifestFieldGroup): item is ManifestFieldGroup =>
  "fields" in item;

/** A manifest's fields taken out of their groups. */
export const flattenFields = (fields: ManifestFields): ManifestField[] =>
  fields.flatMap((item) => (isGroup(item) ? flattenFields(item.fields) : [item]));
