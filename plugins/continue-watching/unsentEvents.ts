import { createQueue } from "@sunvale/foundation/events/queue";
import { kindOfFailure } from "@sunvale/foundation/http/failures";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import { createUnsentChanges, type UnsentChange } from "../shared/sync/unsentChanges";
import { NAMELESS, nameViewer } from "../shared/sync/viewer";
import { getUserId, prepareRequest } from "./events";
import type { ContinueWatchingConfig } from "./manifest";
import {
  logger,
  NAMESPACE,
  RemoteEventStatus,
  type RemoteEventStatusName,
  resumeOf,
  toDate,
} from "./records";

export type UnsentEvent = UnsentChange<RemoteEventStatusName>;

const unsent = createUnsentChanges(NAMESPACE, Object.values(RemoteEventStatus));

const readViewer = async (config: ContinueWatchingConfig) => nameViewer(await getUserId(config));

export const readUnsent = async (config: ContinueWatchingConfig): Promise<UnsentEvent[]> =>
  unsent.read(await readViewer(config));

export const settle = unsent.settle;

/**
 * Sends the viewer's position to the service. If that fails, it is sent again when the list is loaded the next time.
 */
export async function tellService(
  config: ContinueWatchingConfig,
  entry: FeedEntry,
  status: RemoteEventStatusName,
  sendRequest: () => Promise<boolean>,
): Promise<void> {
  const resumeCompleted = status === RemoteEventStatus.Completed;
  const record = { ...entry, extensions: { ...entry.extensions, resumeCompleted } };
  const change = await unsent.note(await readViewer(config), status, record);
  await unsent.deliver(change, sendRequest);
}

const inTurn = createQueue();

async function sendInTurn(
  config: ContinueWatchingConfig,
  events: readonly UnsentEvent[],
): Promise<void> {
  for (const event of events) {
    const { entry, kind, viewer } = event;
    // Another viewer may have signed in while the service was slow.
    if ((await readViewer(config)) !== viewer) return;
    try {
      const date = new Date(toDate(resumeOf(entry).resumeLastUpdate) || Date.now());
      await unsent.deliver(event, await prepareRequest(config, entry, kind, date));
    } catch (error) {
      logger.error(`The event was not sent again: ${messageOf(error)}`);
      // The other requests would also time out.
      if (kindOfFailure(error) === "unanswered") return;
    }
  }
}

export function sendAgain(config: ContinueWatchingConfig, events: readonly UnsentEvent[]): void {
  inTurn(() => sendInTurn(config, events)).catch((error: unknown) =>
    logger.error(`The events cannot be sent again: ${messageOf(error)}`),
  );
}

/**
 * Removes the unsent events of a viewer without a known name when they sign out: they would be taken for the next
 * viewer's.
 */
export async function forgetNameless(config: ContinueWatchingConfig): Promise<void> {
  if (!(await getUserId(config))) await unsent.forget(NAMELESS);
}
