import { within } from "@sunvale/foundation/events/timeLimit";
import type { Unsubscribe } from "@sunvale/host/contract";

/** Milliseconds that a sign-out waits for all work together. */
const PATIENCE = 1000;

const registered = new Set<() => Promise<unknown>>();

/** Registers work that has to be done before a sign-out, since it needs the viewer's tokens. */
export function beforeSignOut(work: () => Promise<unknown>): Unsubscribe {
  registered.add(work);
  return () => {
    registered.delete(work);
  };
}

/** Does that work before the tokens are removed. The viewer is signed out even if it fails or takes too long. */
export async function finishWork(): Promise<void> {
  await within(PATIENCE, Promise.all([...registered].map((work) => work()))).catch(() => {});
}
