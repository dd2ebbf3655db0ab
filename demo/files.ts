import { readFile } from "node:fs/promises";
import { extname } from "node:path";
import { fileURLToPath } from "node:url";
import { type Answer, notFound } from "./answer";

const TYPES: Record<string, string> = {
  ".webp": "image/webp",
  ".png": "image/png",
  ".mp4": "video/mp4",
  ".m3u8": "application/vnd.apple.mpegurl",
  ".m4s": "video/iso.segment",
  ".vtt": "text/vtt",
};

/** Allows only plain names, so that no request can leave the folder. */
const FILE = /^[\w-]+(\/[\w-]+)*\.\w+$/;

export async function file(folder: "pictures" | "media", name: string): Promise<Answer> {
  const type = TYPES[extname(name)];
  if (!type || !FILE.test(name)) return notFound(name);
  const path = fileURLToPath(new URL(`${folder}/${name}`, import.meta.url));
  const body = await readFile(path).catch(() => undefined);
  // Films are not cached, so that faults also affect one that was played before.
  const age = name.startsWith("film/") ? 0 : 3600;
  return body ? { status: 200, type, body, age } : notFound(name);
}
