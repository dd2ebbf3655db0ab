import { withoutQuery } from "@sunvale/foundation/http/urls";
import { Logger } from "@sunvale/foundation/logging/logger";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";

export const logger = new Logger("plugin", "kiteframe-video-preload");

export const naming = ({ title, id }: FeedEntry) => `entryTitle: ${title}, entryId: ${id}`;

/** Without the query, which gives access to a signed stream. */
export const streamOf = ({ content }: FeedEntry) => content?.src && withoutQuery(content.src);
