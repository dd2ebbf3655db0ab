import type { ComponentManifest } from "../shared/componentConfiguration";
import { createConfigurationContext } from "../shared/componentConfiguration";
import { createRows } from "../shared/createRows";

/** The next page is asked for when the focus reaches one of the last five entries. */
const LOOKAHEAD = 5;

/** A feed's entries one below the other. */
export function createTVList(getManifest: () => ComponentManifest, itemLimit?: number) {
  const { useConfiguration, withConfigurationContextProvider } =
    createConfigurationContext(getManifest);
  return withConfigurationContextProvider(
    createRows({
      getManifest,
      useConfiguration,
      itemLimit,
      columnsOf: () => 1,
      lookaheadOf: () => LOOKAHEAD,
      listId: (componentId) => componentId,
      keyOf: ({ id }) => String(id),
    }),
  );
}
