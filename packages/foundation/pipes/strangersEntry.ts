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

const isHarmless = (name: string) => !PLACE_IN_FILM.includes(name);

/**
 * Removes what would replace the viewer's own place in a film. The entry may still name a position for a film that the
 * viewer has not begun.
 */
export const withoutPlaceInFilm = ({ ownExtensions, ...entry }: FeedEntry): FeedEntry =>
  isRecord(entry.extensions)
    ? { ...entry, extensions: filterObj(isHarmless, entry.extensions) }
    : entry;

/** Reads an entry that a link or a web page brings: anybody can write those. */
export function strangersEntryFrom(value: unknown): FeedEntry | undefined {
  const entry = entryFrom(value);
  return entry && withoutPlaceInFilm(entry);
}
