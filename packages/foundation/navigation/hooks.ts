import type { ContentTypeMap } from "@sunvale/config/formats";
import { memoise } from "@sunvale/config/values/memoise";
import { getHost } from "@sunvale/host/current";
import { dequal } from "dequal/lite";
import { useCallback, useEffect, useMemo } from "react";
import { useSelector } from "react-redux";
import { whenIdle } from "../events/whenIdle";
import type { Rivers, StoreState } from "../store/model";
import { usePickFromState } from "../store/storeHooks";
import { type MappedContentTypes, mapContentTypesToRivers } from "./routes";

/** In milliseconds. */
export const LONG_KEY_PRESS_TIMEOUT = 480;

/**
 * Calls the handler at each press of Back while the component is mounted. It returns true if it has handled the
 * press.
 */
export function useBackHandler(handler: () => boolean): void {
  useEffect(() => getHost().backHandlers.add(handler), [handler]);
}

/**
 * Reports the start of a navigation to the host's profiler, but only once the app is idle, so as not to delay the
 * navigation.
 */
export const useProfilerLogging = () =>
  useCallback((id: string) => {
    const { profiler } = getHost();
    if (profiler && id) whenIdle(() => profiler.updateTimer("navigation", id, Date.now()));
  }, []);

/** Runs a function when a key is held long enough. Releasing the key ends the latest wait. */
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

const contentTypesOf = memoise((rivers: Rivers) =>
  memoise((contentTypes: ContentTypeMap) => mapContentTypesToRivers({ rivers, contentTypes })),
);
const NONE = {};

/** The screens that open entries, by the type of the entry. */
export const useContentTypes = (): MappedContentTypes =>
  useSelector(
    ({ rivers, contentTypes }: StoreState) => contentTypesOf(rivers)(contentTypes ?? NONE),
    dequal,
  );

export function useLayoutVersion(question: { isV1: true } | { isV2: true }): boolean;
export function useLayoutVersion(question?: { isV1?: false; isV2?: false }): string | undefined;
export function useLayoutVersion({ isV1, isV2 }: { isV1?: boolean; isV2?: boolean } = {}) {
  const { layoutVersion } = usePickFromState("appData").appData;
  if (isV2) return layoutVersion === "v2";
  return isV1 ? layoutVersion === "v1" : layoutVersion;
}
