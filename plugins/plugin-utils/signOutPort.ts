import { within } from "@sunvale/foundation/events/timeLimit";
import type { Unsubscribe } from "@sunvale/host/contract";

/** Milliseconds that a sign-out waits for all work together. */
const PATIENCE = 1000;

type Work = () => Promise<unknown>;

function createRegister() {
  const registered = new Set<Work>();
  return {
    add(work: Work): Unsubscribe {
      registered.add(work);
      return () => {
        registered.delete(work);
      };
    },
    run: () => Promise.all([...registered].map((work) => work())),
  };
}

const before = createRegister();
const after = createRegister();
const deletion = createRegister();

/** Registers work that has to be done before a sign-out, since it needs the viewer's tokens. */
export const beforeSignOut = before.add;

/** Registers work that has to be done before the next viewer signs in, who must not be taken for the last one. */
export const afterSignOut = after.add;

/** Registers work that removes what the device keeps of a viewer who has deleted their account. */
export const whenAccountDeleted = deletion.add;

let isFinishing = false;

/** Whether a sign-out waits for that work. */
export const isSigningOut = () => isFinishing;

/** Does that work before the tokens are removed. The viewer is signed out even if it fails or takes too long. */
export async function finishWork(): Promise<void> {
  isFinishing = true;
  await within(PATIENCE, before.run()).catch(() => {});
  isFinishing = false;
}

/** Does the work for which nobody may be signed in. */
export const noticeSignOut = after.run;

/** Does the work for which the viewer who has deleted their account must still be known. */
export const forgetAccount = deletion.run;
