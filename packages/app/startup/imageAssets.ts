import { md5 } from "js-md5";

export type AssetSource = "rivers" | "plugins" | "cellStyles";
type KeyPath = (string | number)[];

export interface Asset {
  url: string;
  /** Where the image stands in its part of the configuration. */
  path: KeyPath;
  file: string;
  source: AssetSource;
}

/** File path to whether the host has saved it; some hosts put "file://" in front. */
export type SavedFiles = Record<string, boolean>;

const IMAGE = /\.(jpg|png|jpeg)$/;
const withoutQuery = (url: string) => url.split("?", 1)[0] ?? "";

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
    const path = [...start, key !== "" && Number.isInteger(Number(key)) ? Number(key) : key];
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

function setAt(target: unknown, [key, ...rest]: KeyPath, value: string): unknown {
  if (key === undefined) return value;
  if (!isContainer(target)) return target;
  const copy: Record<string, unknown> | unknown[] = Array.isArray(target)
    ? [...target]
    : { ...target };
  Reflect.set(copy, key, setAt(Reflect.get(target, key), rest, value));
  return copy;
}

/** A copy in which each image that is on disk is named by its file. */
export const remapAssetPath = (
  assets: Asset[],
  target: unknown,
  saved: SavedFiles | null | undefined,
): unknown => {
  const isSaved = fileIsSaved(saved);
  return assets.reduce(
    (copy, asset) => setAt(copy, asset.path, isSaved(asset) ? asset.file : asset.url),
    target,
  );
};
