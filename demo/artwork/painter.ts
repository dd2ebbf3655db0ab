import { drawEmblem, type IconSet } from "./emblems";
import { glyphFile } from "./glyphFile";
import { draw, type Picture } from "./picture";

async function base64(canvas: OffscreenCanvas, type: string, quality?: number): Promise<string> {
  const blob = await canvas.convertToBlob({ type, quality });
  return toBase64(new Uint8Array(await blob.arrayBuffer()));
}

const toBase64 = (bytes: ArrayLike<number>) =>
  globalThis.btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(""));

/** The functions of the page that draws the pictures. They return files in Base64. */
export const painter = {
  picture: (picture: Picture, quality: number) => base64(draw(picture), "image/webp", quality),
  emblem: (name: string, type: "image/webp" | "image/png") => base64(drawEmblem(name), type, 0.9),
  icon: async (name: string, set: IconSet) => toBase64(await glyphFile(drawEmblem(name, set))),
};

Object.assign(globalThis, { painter });
