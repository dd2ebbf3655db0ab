import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { createDelivery, type Receiver } from "../shared/sync/delivery";
import type { ViewerName } from "../shared/sync/listOwner";
import type { UnsentChange } from "../shared/sync/unsentChanges";
import { sendRequest } from "./events";
import { readViewer, unsent } from "./listOwner";
import type { ContinueWatchingConfig } from "./manifest";
import { logger, RemoteEventStatus, type RemoteEventStatusName } from "./records";

export type UnsentEvent = UnsentChange<RemoteEventStatusName>;

const delivery = createDelivery(unsent, logger);

const receiverOf = (config: ContinueWatchingConfig): Receiver<RemoteEventStatusName> => ({
  readViewer: () => readViewer(config),
  send: ({ entry, kind }) => sendRequest(config, entry, kind),
});

export const readUnsent = async (config: ContinueWatchingConfig): Promise<UnsentEvent[]> =>
  unsent.read(await readViewer(config));

export const settle = unsent.settle;

export const { whenIdle } = delivery;

/** Sends the viewer's position to the service. */
export function tellService(
  config: ContinueWatchingConfig,
  entry: FeedEntry,
  status: RemoteEventStatusName,
  viewer: ViewerName,
): Promise<void> {
  const resumeCompleted = status === RemoteEventStatus.Completed;
  const record = { ...entry, extensions: { ...entry.extensions, resumeCompleted } };
  return delivery.tell(receiverOf(config), status, record, viewer);
}

export const sendAgain = (config: ContinueWatchingConfig) => delivery.sendAll(receiverOf(config));
