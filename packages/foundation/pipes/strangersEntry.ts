import { isRecord } from "@sunvale/config/values/isRecord";
import { appStore } from "../store/appStore";
import { filterObj } from "../values/records";
import { findEndpointForUrl } from "./endpoints";
import { entryFrom } from "./feedForm";
import type { FeedEntry } from "./model";

/** The extensions by which only the service may decide: the viewer's place in a film, who may see it, its adverts. */
const OF_SERVICE = [
  "continue-watching",
  "resumeLastUpdate",
  "resumeReachedAt",
  "resumeCompleted",
  "auto_resume_completion_threshold",
  "skip_hook",
  "video_ads",
];

/** The address that signs a film's stream is asked each time that the film starts, so it has to be the service's. */
const isHarmless = (name: string, value: unknown) =>
  name === "signer_api"
    ? findEndpointForUrl(String(value), appStore.get("pipesEndpoints")) !== undefined
    : !OF_SERVICE.includes(name);

/**
 * Removes what only the service may decide. The entry may still name a position for a film that the viewer has not
 * begun.
 */
export const withoutServiceValues = ({ ownExtensions, ...entry }: FeedEntry): FeedEntry =>
  isRecord(entry.extensions)
    ? { ...entry, extensions: filterObj(isHarmless, entry.extensions) }
    : entry;

/** Reads an entry that a link or a web page brings: anybody can write those. */
export function strangersEntryFrom(value: unknown): FeedEntry | undefined {
  const entry = entryFrom(value);
  return entry && withoutServiceValues(entry);
}
