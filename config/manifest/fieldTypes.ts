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

/** A line of help in the configuration tool; it has no value. */
export interface ManifestNote {
  type: "link";
  label: string;
}

export type ManifestItem = ManifestField | ManifestFieldGroup | ManifestNote;

export type ManifestFields = readonly ManifestItem[];

export const isGroup = (item: ManifestItem): item is ManifestFieldGroup => "fields" in item;

export const isField = (item: ManifestItem): item is ManifestField => "key" in item;

/** All fields of a manifest, without their groups. */
export const flattenFields = (fields: ManifestFields): ManifestField[] =>
  fields.flatMap((item) => {
    if (isGroup(item)) return flattenFields(item.fields);
    return isField(item) ? [item] : [];
  });
