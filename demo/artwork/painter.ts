/*
 * Puts functions on the global object that draw a picture, an emblem or an icon by name and
 * resolve to the finished file as Base64 text, so a caller needs to pass only plain values and
 * gets back a string.
 */
import { drawEmblem, type IconSet } from "./emblems";
import { glyphFile } from "./glyphFile";
import { draw, type Picture } from "./picture";
import { withoutProfile } from "./withoutProfile";

async function write(canvas: OffscreenCanvas, type: string, quality: number): Promise<Uint8Array> {
  const blob = await canvas.convertToBlob({ type, quality });
  return new Uint8Array(await blob.arrayBuffer());
}

/**
 * `btoa` takes only characters up to code 255, so each byte becomes one character first.
 */
const toBase64 = (bytes: ArrayLike<number>) =>
  globalThis.btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(""));

/** The functions of the page that draws the pictures. They return files in Base64. */
export const painter = {
  picture: async (picture: Picture, quality: number) =>
    toBase64(await write(draw(picture), "image/webp", quality)),
  // The quality of 0.9 affects WebP only, because PNG is lossless and ignores it.
  emblem: async (name: string, type: "image/webp" | "image/png") =>
    toBase64(withoutProfile(await write(drawEmblem(name), type, 0.9))),
  icon: async (name: string, set: IconSet) => toBase64(await glyphFile(drawEmblem(name, set))),
};

Object.assign(globalThis, { painter });
