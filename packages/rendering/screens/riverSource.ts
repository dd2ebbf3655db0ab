import type { ComponentDataSource, LayoutScreen } from "@sunvale/config/formats";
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

type Source = ComponentDataSource["source"];

const ownSourceOf = (river: LayoutScreen): Source =>
  "own_source" in river ? river.own_source : river.data?.source;

const withSource = (river: LayoutScreen, source: Source): LayoutScreen => ({
  ...river,
  own_source: ownSourceOf(river),
  data: { ...river.data, source },
});

const storeSource =
  (river: LayoutScreen, source: Source): StoreOperation<void> =>
  (dispatch, getState) => {
    const rivers = { ...getState().rivers, [river.id]: withSource(river, source) };
    dispatch(actionCreator(LOAD_APP_CONTEXT("rivers"), rivers));
  };

/**
 * The river with the feed that it was opened for, or else its own. The store is updated too, for components that read
 * the river there.
 */
export function useRiverWithSource(river: LayoutScreen, given: string | undefined): LayoutScreen {
  const dispatch = useStoreDispatch();
  const source = given ?? ownSourceOf(river);
  const isNew = river.data?.source !== source;
  // biome-ignore lint/correctness/useExhaustiveDependencies: two screens that show the river would overwrite each other's feed for ever
  useEffect(() => {
    if (isNew) dispatch(storeSource(river, source));
  }, [river.id, source]);
  return useMemo(() => (isNew ? withSource(river, source) : river), [isNew, river, source]);
}
