import { getHost } from "@sunvale/host/current";
import { dequal } from "dequal/lite";
import { useCallback, useEffect, useMemo } from "react";
import { useSelector } from "react-redux";
import { createSelector } from "reselect";
import { whenIdle } from "../events/whenIdle";
import type { StoreState } from "../store/model";
import { usePickFromState } from "../store/storeHooks";
import { type MappedContentTypes, mapContentTypesToRivers } from "./routes";

/** Milliseconds. */
export const LONG_KEY_PRESS_TIMEOUT = 480;

/** Asks the handler at each press of Back while the component is mounted; it answers true when it took the press. */
export function useBackHandler(handler: () => boolean): void {
  useEffect(() => getHost().backHandlers.add(handler), [handler]);
}

/** Tells the host's profiler when a navigation began, without taking time from the navigation itself. */
export const useProfilerLogging = () =>
  useCallback((id: string) => {
    const { profiler } = getHost();
    if (profiler && id) whenIdle(() => profiler.updateTimer("navigation", id, Date.now()));
  }, []);

/** Runs a function when a press lasts; letting go ends the wait that began last. */
export function useRunIfLongPress({ timeout = LONG_KEY_PRESS_TIMEOUT } = {}) {
  const press = useMemo(() => {
    const waiting = new Set<ReturnType<typeof setTimeout>>();
    let last: ReturnType<typeof setTimeout> | undefined;
    return {
      onPress(run: () => void) {
        const timer = setTimeout(() => {
          waiting.delete(timer);
          run();
        }, timeout);
        waiting.add(timer);
        last = timer;
      },
      onPressOut() {
        clearTimeout(last);
      },
      cancelAll() {
        for (const timer of waiting) clearTimeout(timer);
        waiting.clear();
      },
    };
  }, [timeout]);
  useEffect(() => press.cancelAll, [press]);
  return press;
}

const selectContentTypes = createSelector(
  [(state: StoreState) => state.rivers, (state: StoreState) => state.contentTypes],
  (rivers, contentTypes) => mapContentTypesToRivers({ rivers, contentTypes }),
);

/** The screens that the types of entries open in. */
export const useContentTypes = (): MappedContentTypes => useSelector(selectContentTypes, dequal);

export function useLayoutVersion(question: { isV1: true } | { isV2: true }): boolean;
export function useLayoutVersion(): string | undefined;
export function useLayoutVersion({ isV1, isV2 }: { isV1?: boolean; isV2?: boolean } = {}) {
  const { layoutVersion } = usePickFromState("appData").appData;
  if (isV2) return layoutVersion === "v2";
  return isV1 ? layoutVersion === "v1" : layoutVersion;
}
