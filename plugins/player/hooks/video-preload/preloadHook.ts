import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import type { PreloadConfiguration } from "./entrySource";
import { type PreloadFailure, toFailure } from "./failure";
import { logger, naming } from "./logger";
import { preload } from "./preload";
import { refreshToken } from "./refreshToken";

/** The entry to play, or the reason why it cannot. */
export type PreloadOutcome = { entry: FeedEntry } | { failure: PreloadFailure };

/**
 * Whether the entry has one of the extensions that make the hook unnecessary; `names` is a list separated by commas.
 */
export function skipHook(names: unknown, entry: FeedEntry | null | undefined): boolean {
  if (!names || !entry) return false;
  try {
    if (typeof names !== "string") throw new Error("The extensions are not named in a text");
    const extensions = entry.extensions ?? {};
    return names
      .replace(/\s/g, "")
      .split(",")
      .some((name) => Object.hasOwn(extensions, name));
  } catch (error) {
    const { id, title } = entry;
    const data = { error, names, entry: { id, title } };
    logger.error({ message: "failed to evaluate extensions for hooks", data });
    return false;
  }
}

/**
 * Prepares the entry. After a refusal the viewer's token is renewed once and the request repeated, since the token
 * may have expired. The signal never cancels the renewal: its answer holds the only valid token.
 */
export async function performPreload(
  given: FeedEntry,
  config: PreloadConfiguration | null | undefined,
  signal?: AbortSignal,
  canRetry = true,
): Promise<PreloadOutcome> {
  try {
    const ready = await preload({ entry: given, config, signal });
    const { hideLoadingVideoPreloadHook: _, ...entry } = ready;
    logger.debug(`performPreload: successfully Completed, ${naming(entry)}`);
    return { entry };
  } catch (error) {
    const failure = toFailure(error);
    const { code, message } = failure;
    logger.debug(`performPreload: Error: ${message}, code: ${code}, ${naming(given)}`);
    if (!canRetry || String(code) !== "403") return { failure };

    logger.debug(`performPreload: No access, Code: ${code}, refreshing token, ${naming(given)}`);
    if (!(await refreshToken(given))) return { failure };
    logger.debug(
      `performPreload: Refresh token complete, restarting preloading task, ${naming(given)}`,
    );
    return performPreload(given, config, signal, false);
  }
}
