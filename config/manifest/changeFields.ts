import { isField, isGroup, type ManifestFields, type ManifestItem } from "./fieldTypes";

/** The changed properties of each field, by its key; null removes the field. */
export type FieldChanges = Readonly<
  Partial<Record<string, Readonly<Record<string, unknown>> | null>>
>;

/** Copies the fields with these changes. A group that loses all its fields is removed, too. */
export const changeFields = (fields: ManifestFields, changes: FieldChanges): ManifestItem[] =>
  fields.flatMap((item): ManifestItem[] => {
    if (isGroup(item)) {
      const left = changeFields(item.fields, changes);
      const isEmptied = left.length === 0 && item.fields.length > 0;
      return isEmptied ? [] : [{ ...item, fields: left }];
    }
    const change = isField(item) && Object.hasOwn(changes, item.key) ? changes[item.key] : {};
    return change ? [{ ...item, ...change }] : [];
  });
