import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { createDelivery, type Receiver } from "../shared/sync/delivery";
import { createUnsentChanges, type UnsentChange } from "../shared/sync/unsentChanges";
import { NAMELESS, nameViewer } from "../shared/sync/viewer";
import { getUserId, sendRequest } from "./events";
import type { ContinueWatchingConfig } from "./manifest";
import { logger, NAMESPACE, RemoteEventStatus, type RemoteEventStatusName } from "./records";

export type UnsentEvent = UnsentChange<RemoteEventStatusName>;

const unsent = createUnsentChanges(NAMESPACE, Object.values(RemoteEventStatus));
const delivery = createDelivery(unsent, logger);

const receiverOf = (config: ContinueWatchingConfig): Receiver<RemoteEventStatusName> => ({
  readViewer: async () => nameViewer(await getUserId(config)),
  send: ({ entry, kind }) => sendRequest(config, entry, kind),
});

export const readUnsent = async (config: ContinueWatchingConfig): Promise<UnsentEvent[]> =>
  unsent.read(await receiverOf(config).readViewer());

export const settle = unsent.settle;

/** Sends the viewer's position to the service. */
export function tellService(
  config: ContinueWatchingConfig,
  entry: FeedEntry,
  status: RemoteEventStatusName,
): Promise<void> {
  const resumeCompleted = status === RemoteEventStatus.Completed;
  const record = { ...entry, extensions: { ...entry.extensions, resumeCompleted } };
  return delivery.tell(receiverOf(config), status, record);
}

export const sendAgain = (config: ContinueWatchingConfig) => delivery.sendAll(receiverOf(config));

/** Removes the unsent events of a viewer without a known name: they would be taken for the next viewer's. */
export const forgetNameless = () => unsent.forget(NAMELESS);
