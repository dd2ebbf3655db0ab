import { isRecord } from "@sunvale/config/values/isRecord";
import { filterObj } from "../values/records";
import { entryFrom } from "./feedForm";
import type { FeedEntry } from "./model";

/** The extensions that decide where the viewer is in a film, and what the service is told about it. */
const PLACE_IN_FILM = [
  "continue-watching",
  "resumeLastUpdate",
  "resumeReachedAt",
  "resumeCompleted",
  "auto_resume_completion_threshold",
];

/**
 * Reads an entry that a link or a web page brings. Anybody can write those, so the entry must not replace the viewer's
 * own place in a film. It may still name a position for a film that the viewer has not begun.
 */
export function strangersEntryFrom(value: unknown): FeedEntry | undefined {
  const entry = entryFrom(value);
  if (!entry) return undefined;
  const { ownExtensions, extensions, ...members } = entry;
  if (!isRecord(extensions)) return members;
  const isHarmless = (name: string) => !PLACE_IN_FILM.includes(name);
  return { ...members, extensions: filterObj(isHarmless, extensions) };
}
