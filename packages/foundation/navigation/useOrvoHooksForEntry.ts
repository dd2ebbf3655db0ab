/*
 * Ties the run of an entry's hooks to an effect that depends on the entry's id alone. The store's
 * data, the modal context, the connection and the callbacks reach it through `latest`, so a change
 * in them starts no new run.
 */
import { useLatest } from "@sunvale/host/useLatest";
import { useContext, useEffect } from "react";
import { OrvoHookModalContext } from "../contexts/hookModalContext";
import { useConnectionInfo } from "../network/connection";
import { usePickFromState } from "../store/storeHooks";
import { type HookCallbacks, runEntryHooks } from "./entryHooks";
import { useContentTypes } from "./hooks";
import type { NavigationItem } from "./model";

/** Runs the hooks of an entry's screen whenever the entry changes. Without a network no hooks run. */
export function useOrvoHooksForEntry(
  entry: NavigationItem | null | undefined,
  callbacks: HookCallbacks = {},
): void {
  const { appData, rivers, plugins } = usePickFromState(["appData", "rivers", "plugins"]);
  const { layoutVersion } = appData;
  const latest = useLatest({
    callbacks,
    modal: useContext(OrvoHookModalContext.baseContext),
    sources: { rivers, plugins, contentTypes: useContentTypes(), layoutVersion },
    isOnline: useConnectionInfo(true),
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: one run for each entry
  useEffect(() => {
    // Read once, so a run keeps the modal and sources it started with; the callbacks below are
    // looked up again at each event.
    const { modal, sources, isOnline } = latest.current;
    if (!entry) return;
    if (!isOnline) {
      // Offline the entry counts as complete at once. A later return of the network does not run
      // its hooks.
      callbacks.handleHookComplete?.({ payload: entry });
      return;
    }
    return runEntryHooks(entry, modal, sources, {
      handleHookPresent: (hook) => latest.current.callbacks.handleHookPresent?.(hook),
      handleHookError: (event) => latest.current.callbacks.handleHookError?.(event),
      handleHookCancel: (event) => latest.current.callbacks.handleHookCancel?.(event),
      handleHookComplete: (event) => latest.current.callbacks.handleHookComplete?.(event),
    });
  }, [entry?.id]);
}
