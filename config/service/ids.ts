/**
 * An id in the form that the layout tool gives (a version 4 UUID), the same at every start for the same name. All ids
 * have one length, because some code only checks whether one text contains another.
 */
export function idOf(name: string): string {
  const digits = [0, 1, 2, 3].map((part) => hash(`${part}/${name}`)).join("");
  return digits.replace(/^(.{8})(.{4}).(.{3}).(.{3})(.{12})$/, "$1-$2-4$3-a$4-$5");
}

function hash(text: string): string {
  let value = 0x811c9dc5;
  for (const character of text) {
    value = Math.imul(value ^ (character.codePointAt(0) ?? 0), 0x01000193);
    value ^= value >>> 15;
  }
  value = Math.imul(value ^ (value >>> 16), 0x85ebca6b);
  return ((value ^ (value >>> 13)) >>> 0).toString(16).padStart(8, "0");
}
