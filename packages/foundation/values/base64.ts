const ALPHABET = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

/** Encodes a text with one byte per character, which is the form that feed providers read. */
export function btoa(text = ""): string {
  let encoded = "";
  for (let index = 0; index < text.length; index += 3) {
    const bytes = [0, 1, 2].map((offset) => text.charCodeAt(index + offset));
    if (bytes.some((byte) => byte > 255)) {
      throw new Error(
        "'btoa' failed: The string to be encoded contains characters outside of the Latin1 range.",
      );
    }
    const [first = 0, second = 0, third = 0] = bytes;
    const bits = (first << 16) | (second << 8) | third;
    const count = Math.min(4, text.length - index + 1);
    for (let digit = 0; digit < count; digit += 1) {
      encoded += ALPHABET.charAt((bits >> (18 - 6 * digit)) & 63);
    }
  }
  return encoded.padEnd(Math.ceil(encoded.length / 4) * 4, "=");
}

export function atob(text: string): string {
  const digits = text.replace(/=+$/, "");
  if (digits.length % 4 === 1) {
    throw new Error("'atob' failed: The string to be decoded is not correctly encoded.");
  }
  let decoded = "";
  let bits = 0;
  let count = 0;
  for (const digit of digits) {
    const value = ALPHABET.indexOf(digit);
    if (value < 0) continue;
    bits = ((bits << 6) | value) & 0xffff;
    count += 6;
    if (count >= 8) {
      count -= 8;
      decoded += String.fromCharCode((bits >> count) & 0xff);
    }
  }
  return decoded;
}

const byteOf = (_: string, code: string) => String.fromCharCode(Number.parseInt(code, 16));
const codeOf = (byte: string) => `%${byte.charCodeAt(0).toString(16).padStart(2, "0")}`;

/** Base64 of the text's UTF-8 bytes. */
export const to64 = (text: string): string =>
  btoa(encodeURIComponent(text).replace(/%(..)/g, byteOf));

/** Signed tokens use "-" and "_", so that they can stand in addresses. */
export const from64 = (encoded: string): string =>
  decodeURIComponent(
    atob(encoded.replaceAll("-", "+").replaceAll("_", "/")).replace(/./gs, codeOf),
  );
