import { ownMember } from "@sunvale/config/values/ownMember";
import { usePickFromState } from "../store/storeHooks";
import type { FeedEntry } from "./model";

/** The screen that shows an entry: the one that the entry names, else the layout's screen for entries of its type. */
export function useEntryScreenId(entry: FeedEntry | null | undefined): string | undefined {
  const { contentTypes } = usePickFromState("contentTypes");
  if (!entry) return undefined;
  return entry.screen_type || ownMember(contentTypes, entry.type?.value)?.screen_id;
}
