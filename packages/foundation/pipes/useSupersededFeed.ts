import { useEffect, useRef } from "react";
import { useActions } from "../store/storeHooks";
import { dropPipesData } from "./loadPipesData";

/** While a viewer types, each letter asks for other results: those before are given up. */
export function useSupersededFeed(url: string | null | undefined, followsQuery: boolean): void {
  const { dropPipesData: drop } = useActions({ dropPipesData });
  const latest = useRef(url);
  useEffect(() => {
    const { current: before } = latest;
    latest.current = url;
    if (followsQuery && before && before !== url) drop(before);
  }, [url, followsQuery, drop]);
}
