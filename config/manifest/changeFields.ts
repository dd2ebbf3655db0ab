import { isField, isGroup, type ManifestFields, type ManifestItem } from "./fieldTypes";

/** By the key of a field: the properties that it gets, or null when it is left out. */
export type FieldChanges = Readonly<
  Partial<Record<string, Readonly<Record<string, unknown>> | null>>
>;

/** Copies of the fields with some of their properties changed. A group that loses all its fields goes with them. */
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
