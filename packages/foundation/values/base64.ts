import { decode, encode } from "js-base64";

/** Base64 of the text's UTF-8 bytes. */
export const to64 = (text: string): string => encode(text);
export const from64 = (encoded: string): string => decode(encoded);
