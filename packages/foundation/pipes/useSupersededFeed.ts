import { useEffect, useRef } from "react";
import { useActions } from "../store/storeHooks";
import { dropPipesData } from "./loadPipesData";

/**
 * While a viewer types, each letter requests new results; the previous ones are removed and their request is
 * cancelled.
 */
export function useSupersededFeed(url: string | null | undefined, followsQuery: boolean): void {
  const { dropPipesData: drop } = useActions({ dropPipesData });
  const latest = useRef(url);
  useEffect(() => {
    const { current: before } = latest;
    latest.current = url;
    if (followsQuery && before && before !== url) drop(before);
  }, [url, followsQuery, drop]);
}
