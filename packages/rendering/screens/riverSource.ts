import type { LayoutScreen } from "@sunvale/config/formats";
import { useLayoutVersion } from "@sunvale/foundation/navigation/hooks";
import { actionCreator } from "@sunvale/foundation/store/actions";
import type { StoreOperation } from "@sunvale/foundation/store/appStore";
import { LOAD_APP_CONTEXT } from "@sunvale/foundation/store/configuration";
import { useStoreDispatch } from "@sunvale/foundation/store/storeHooks";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { asText } from "@sunvale/foundation/values/text";
import { useEffect, useMemo } from "react";

export const titleOf = (screenData: unknown) => asText(memberOf(screenData, "title")) ?? null;

/** Only older layouts have a feed for the whole river; newer ones have one for each component. */
export function useRiverFeedUrl({
  feedUrl,
  screenData,
}: {
  feedUrl?: string;
  screenData: unknown;
}): string | undefined {
  const isV1 = useLayoutVersion({ isV1: true });
  const source = feedUrl || asText(memberOf(memberOf(screenData, "content"), "src"));
  return isV1 && source ? source : undefined;
}

const withSource = (river: LayoutScreen, source: string): LayoutScreen => ({
  ...river,
  data: { ...river.data, source },
});

const storeSource =
  (river: LayoutScreen, source: string): StoreOperation<void> =>
  (dispatch, getState) => {
    const rivers = { ...getState().rivers, [river.id]: withSource(river, source) };
    dispatch(actionCreator(LOAD_APP_CONTEXT("rivers"), rivers));
  };

/**
 * The river with the feed that it was opened for. The store is updated too, for components that read the river there.
 */
export function useRiverWithSource(river: LayoutScreen, source: string | undefined): LayoutScreen {
  const dispatch = useStoreDispatch();
  const isNew = source !== undefined && river.data?.source !== source;
  useEffect(() => {
    if (isNew) dispatch(storeSource(river, source));
  }, [isNew, river, source, dispatch]);
  return useMemo(() => (isNew ? withSource(river, source) : river), [isNew, river, source]);
}
