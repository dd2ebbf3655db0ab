import { OrvoPipesSearchContext } from "@sunvale/foundation/contexts/pipesContexts";
import { SEARCH } from "@sunvale/foundation/navigation/navBar";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { useConnectionInfo, useNetworkReturn } from "@sunvale/foundation/network/connection";
import type { StoreState } from "@sunvale/foundation/store/model";
import { type ReactNode, useEffect, useState } from "react";
import { useSelector, useStore } from "react-redux";
import {
  OfflineFallbackScreen,
  supportsOffline,
} from "../../plugins/offline/OfflineFallbackScreen";
import { feedsOf, isFetched } from "./offlineScreens";

/** Without a network a screen shows the feeds that were loaded before; if there are none, a message replaces it. */
export function ScreenNetwork({ children }: { children?: ReactNode }) {
  const { data, screenData } = useNavigation();
  const isOnline = useConnectionInfo(true);
  const store = useStore<StoreState>();
  const [query] = OrvoPipesSearchContext.useOrvoPipesContext();
  const feedsIn = ({ orvoPipes }: StoreState) =>
    feedsOf([data ?? {}, data?.nested ?? {}], query, orvoPipes);

  const [isEmpty, setIsEmpty] = useState(
    () =>
      !isOnline &&
      isFetched(data?.screen ?? {}) &&
      !supportsOffline(screenData) &&
      !feedsIn(store.getState()).hasSome,
  );
  // Screens that are marked as working offline are drawn first, and replaced when their feeds fail. A search stays: the
  // viewer may be typing.
  const hasFailed = useSelector((state: StoreState) => {
    if (isOnline || data?.screen?.type === SEARCH) return false;
    const { hasSome, lacksSome } = feedsIn(state);
    return lacksSome && !hasSome;
  });
  useEffect(() => {
    if (hasFailed) setIsEmpty(true);
  }, [hasFailed]);

  useNetworkReturn(() => setIsEmpty(false));

  if (isEmpty) return <OfflineFallbackScreen screenData={{ id: data?.screen?.id }} />;
  return children;
}
