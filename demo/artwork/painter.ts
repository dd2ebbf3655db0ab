import { drawEmblem } from "./emblems";
import { draw, type Picture } from "./picture";

async function base64(canvas: OffscreenCanvas, type: string, quality?: number): Promise<string> {
  const blob = await canvas.convertToBlob({ type, quality });
  const bytes = new Uint8Array(await blob.arrayBuffer());
  return globalThis.btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(""));
}

/** What the page that draws offers: files in Base64. */
export const painter = {
  picture: (picture: Picture, quality: number) => base64(draw(picture), "image/webp", quality),
  emblem: (name: string, type: "image/webp" | "image/png") => base64(drawEmblem(name), type, 0.9),
  icon: (name: string, device: "television" | "phone") =>
    base64(drawEmblem(name, device), "image/png"),
};

Object.assign(globalThis, { painter });
