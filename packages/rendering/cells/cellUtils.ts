import type { CellStyle, CellStyles, UIComponentRecord } from "@sunvale/config/formats";
import { ownMember } from "@sunvale/config/values/ownMember";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import { isNotNil } from "@sunvale/foundation/values/nil";
import { valueAt } from "@sunvale/foundation/values/path";
import { SCREEN_WIDTH } from "../views/screenWidth";
import type { CellDataFunction } from "./cellConfiguration";
import { cellUtilsLogger } from "./loggers";

/** The cell style that a component names. */
export const findCellStyle = (
  { styles }: UIComponentRecord,
  cellStyles: CellStyles | undefined,
): CellStyle | undefined => ownMember(cellStyles, String(styles?.cell_plugin_configuration_id));

/** The path of a label's text in the entry; "other" stands for the custom path. */
export function getKeyForLabel(dataKey: unknown, customKey?: unknown): string[] {
  const key = dataKey === "other" ? customKey : dataKey;
  if (typeof key === "string") return key.split(".");
  const error = new TypeError(`A label's key is a path, not ${key}`);
  cellUtilsLogger.debug({
    message: error.message,
    data: { error, data_key: dataKey, custom_key: customKey },
  });
  return [];
}

/** If the entry has no value for the key, the key itself is shown: it may be a fixed text, such as "Live". */
export function getLabel(dataKey: unknown, customKey?: unknown): (entry: FeedEntry) => unknown {
  const path = getKeyForLabel(dataKey, customKey);
  const [fallback = ""] = path;
  return (entry) => {
    try {
      return path.length > 0 ? (valueAt(entry, path) ?? fallback) : "";
    } catch (error) {
      cellUtilsLogger.warning({
        message: messageOf(error),
        data: { error, dataKeyValue: dataKey, customDataKeyValue: customKey },
      });
      return "";
    }
  };
}

const DEFAULT_RATIO = "16x9";

export function getAspectRatio(ratio?: string | null, customRatio = DEFAULT_RATIO): number {
  const text = ((ratio === "other" ? customRatio : ratio) ?? "").replace(":", "x") || DEFAULT_RATIO;
  const [width, height] = text.toLowerCase().split("x").map(Number);
  const result = Number(width) / Number(height);
  return result > 0 && Number.isFinite(result) ? result : 16 / 9;
}

export function getCellWidth(styles: Record<string, unknown>): number {
  const key = Object.keys(styles).find((name) => name.includes("cell_width"));
  return Number(key === undefined ? undefined : styles[key]) || SCREEN_WIDTH;
}

export function getHeight(width: unknown, aspectRatio: unknown): number {
  const height = Number(width) / Number(aspectRatio);
  return Number.isFinite(height) && height !== 0 ? height : 216;
}

const twoDigits = (value: number) => String(value).padStart(2, "0");

/** Formats a duration in seconds as minutes and seconds, with hours if there are any. Live streams may have -1. */
export function getDurationInMinutes(duration: unknown): string {
  const seconds = Number(duration ?? 0);
  if (!Number.isFinite(seconds) || seconds < 0) return "00:00";
  const minutes = Math.floor(seconds / 60);
  const hours = Math.floor(minutes / 60);
  const parts = [minutes % 60, Math.floor(seconds) % 60];
  return (hours > 0 ? [hours, ...parts] : parts).map(twoDigits).join(":");
}

/** The badge that shows whether an entry is free to watch. */
export const getLockBadge =
  (value: (key: string) => unknown): CellDataFunction =>
  (entry, path) => {
    const free = typeof path === "string" ? valueAt(entry, path) : undefined;
    if (!isNotNil(free)) return null;
    return value(free === true || free === "true" ? "unlocked_badge" : "locked_badge");
  };
