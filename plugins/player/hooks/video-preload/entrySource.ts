import type { ComponentDataSource } from "@sunvale/config/formats";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { logger } from "./logger";

/** The configuration in the record of the hook's screen. */
export interface PreloadConfiguration {
  enable_fetch_entry?: unknown;
  /** Fetches the entry from `entry_source` instead of its own address. */
  enable_entry_source?: unknown;
  entry_source?: ComponentDataSource | null;
  enable_signer_api?: unknown;
  /** Replaces the signing address of the entry. */
  signer_source?: ComponentDataSource | null;
}

export type EntrySource = Pick<ComponentDataSource, "source" | "mapping">;

/** Any value is on, except for the text "false". */
export const isOn = (value: unknown): boolean => Boolean(value) && value !== "false";

/** The address from which the entry is fetched or, when fetching is off, the one that signs its stream. */
export function getEntrySource(
  entry: FeedEntry,
  configuration: PreloadConfiguration | null | undefined,
): EntrySource | undefined {
  if (!configuration) {
    logger.debug("No plugin configuration available");
    return { source: null, mapping: {} };
  }
  const { entry_source, signer_source } = configuration;
  if (isOn(configuration.enable_fetch_entry)) {
    const mapping = entry_source?.mapping ?? {};
    if (!isOn(configuration.enable_entry_source)) {
      return use("href from entry", { source: entry.link?.href, mapping });
    }
    if (!entry_source) throw new Error("No source is configured for the entry");
    return use("entry source from Orvo", { source: entry_source.source, mapping });
  }
  if (!isOn(configuration.enable_signer_api)) return undefined;
  if (signer_source) return use("Signer source from Orvo", signer_source);
  const signer = entry.extensions?.signer_api;
  return use("Signer API extension", { source: typeof signer === "string" ? signer : null });
}

function use(name: string, used: EntrySource): EntrySource {
  logger.debug(`getEntrySource: Using ${name} as feed URL: ${used.source}`);
  return used;
}
