import { withoutQuery } from "@sunvale/foundation/http/urls";
import { valueAt } from "@sunvale/foundation/values/path";
import { copyData } from "@sunvale/foundation/values/records";
import { md5 } from "js-md5";

export type AssetSource = "rivers" | "plugins" | "cellStyles";
type KeyPath = (string | number)[];

export interface Asset {
  url: string;
  /** The place of the image in its part of the configuration. */
  path: KeyPath;
  file: string;
  source: AssetSource;
}

/** Whether the host has saved each file, by its path; some hosts put "file://" in front. */
export type SavedFiles = Record<string, boolean>;

const IMAGE = /\.(jpg|png|jpeg)$/;

const isImage = (value: unknown): value is string =>
  typeof value === "string" && IMAGE.test(withoutQuery(value));

const isContainer = (value: unknown): value is Record<string, unknown> | unknown[] =>
  typeof value === "object" && value !== null;

function filePath(url: string, filesDirectory: string, source: AssetSource): string {
  const plain = withoutQuery(url);
  return `${filesDirectory}/${source}/${md5(plain)}.${plain.split(".").at(-1)}`;
}

/** Every image that a value names, at any depth. */
export function collectAssets(
  value: unknown,
  filesDirectory: string,
  source: AssetSource,
  start: KeyPath = [],
): Asset[] {
  if (!isContainer(value)) return [];
  return Object.entries(value).flatMap(([key, member]) => {
    const position = Number(key);
    const path = [...start, String(position) === key ? position : key];
    if (isContainer(member)) return collectAssets(member, filesDirectory, source, path);
    if (!isImage(member)) return [];
    return [{ url: member, path, file: filePath(member, filesDirectory, source), source }];
  });
}

const SCHEME = "file://";

export const fileIsSaved =
  (saved: SavedFiles | null | undefined) =>
  ({ file }: Pick<Asset, "file">): boolean =>
    !saved || Boolean(saved[file] || saved[file.replace(SCHEME, "")] || saved[SCHEME + file]);

/** Copies a value, and replaces the address of each image that is on disk by its file. */
export function remapAssetPath<Part>(
  assets: Asset[],
  target: Part,
  saved: SavedFiles | null | undefined,
): Part {
  const isSaved = fileIsSaved(saved);
  const copy = copyData(target);
  for (const asset of assets) {
    const holder = valueAt(copy, asset.path.slice(0, -1).map(String));
    const key = asset.path.at(-1);
    if (!isContainer(holder) || key === undefined) continue;
    Reflect.set(holder, key, isSaved(asset) ? asset.file : asset.url);
  }
  return copy;
}
