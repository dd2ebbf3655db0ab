import type { ComponentManifest } from "../shared/componentConfiguration";
import { createRows } from "../shared/createRows";

/** The next page is asked for when the focus reaches one of the last five entries. */
const LOOKAHEAD = 5;

/** A feed's entries one below the other. */
export const createTVList = (getManifest: () => ComponentManifest, itemLimit?: number) =>
  createRows({
    getManifest,
    itemLimit,
    columnsOf: () => 1,
    lookaheadOf: () => LOOKAHEAD,
    listId: (componentId) => componentId,
  });
