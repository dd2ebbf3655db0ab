import { createQueue } from "@sunvale/foundation/events/queue";
import { isRefusedForGood, kindOfFailure } from "@sunvale/foundation/http/failures";
import type { Logger } from "@sunvale/foundation/logging/logger";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { withValidToken } from "@sunvale/foundation/pipes/tokenRenewal";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import type { ViewerName } from "./listOwner";
import { createRetry } from "./renewal";
import { renewSoon } from "./renewSoon";
import type { UnsentChange, UnsentChanges } from "./unsentChanges";

/** The service that is told of a viewer's changes, as the plugin's configuration names it. */
export interface Receiver<Kind extends string> {
  readViewer(): Promise<ViewerName>;
  /** Resolves to false if nothing can be sent, such as without an address. */
  send(change: UnsentChange<Kind>): Promise<boolean>;
}

/**
 * Sends a viewer's changes to the service in the background, one after the other, and those that fail for a moment
 * again, with the same pauses as for feeds.
 */
export function createDelivery<Kind extends string>(unsent: UnsentChanges<Kind>, logger: Logger) {
  const inTurn = createQueue();
  let runs = 0;
  let again = () => {};
  const retry = createRetry(() => again());
  /** The changes that the service has accepted or refused. They are not sent again before the list is loaded. */
  const answered = new Set<string>();

  const read = async (receiver: Receiver<Kind>) => unsent.read(await receiver.readViewer());

  /** Returns the failure if it may pass. */
  async function deliver(receiver: Receiver<Kind>, { id, kind }: UnsentChange<Kind>) {
    let isSettled = false;
    try {
      isSettled = await withValidToken(async () => {
        // While the service was slow, another viewer may have signed in, or a later change have replaced this one.
        const change = (await read(receiver)).find((each) => each.id === id);
        return change !== undefined && receiver.send(change);
      }, renewSoon);
    } catch (error) {
      logger.error(`Invoke request: ${kind} failed, error: ${messageOf(error)}`);
      if (kindOfFailure(error) !== "refusal") return error;
      isSettled = isRefusedForGood(error);
    }
    answered.add(id);
    if (isSettled) await unsent.settle({ id });
  }

  async function sendAll(receiver: Receiver<Kind>): Promise<void> {
    let passing: unknown;
    for (const change of await read(receiver)) {
      if (answered.has(change.id)) continue;
      const failure = await deliver(receiver, change);
      passing = failure ?? passing;
      // The other requests would also time out.
      if (failure && kindOfFailure(failure) === "unanswered") break;
    }
    if (passing) retry.failed(passing);
    else retry.succeeded();
  }

  function start(receiver: Receiver<Kind>): void {
    runs += 1;
    const run = runs;
    again = () => start(receiver);
    // If another run is waiting already, it sends these changes too.
    inTurn(async () => (run === runs ? sendAll(receiver) : undefined)).catch((error: unknown) => {
      logger.error(`The changes cannot be read: ${messageOf(error)}`);
      retry.failed(error);
    });
  }

  return {
    /** Stores a viewer's change as unsent, and sends it. Without a viewer nobody is told. */
    async tell(
      receiver: Receiver<Kind>,
      kind: Kind,
      entry: FeedEntry,
      by?: ViewerName,
    ): Promise<void> {
      const viewer = by ?? (await receiver.readViewer());
      if (typeof viewer !== "string") return;
      await unsent.note(viewer, kind, entry);
      start(receiver);
    },
    /** Resolves once each change so far was sent, or could not be. */
    whenIdle: () => inTurn(async () => {}),
    /** Sends all unsent changes, also those that the service has refused before. */
    sendAll(receiver: Receiver<Kind>): void {
      answered.clear();
      start(receiver);
    },
  };
}
