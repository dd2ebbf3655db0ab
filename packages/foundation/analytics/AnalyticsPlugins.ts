import { useEffect, useRef } from "react";
import type { PluginRecord } from "../plugins/model";
import { moduleOperation } from "../plugins/operations";
import { appStore } from "../store/appStore";
import { usePickFromState } from "../store/storeHooks";
import { type AnalyticsListener, subscribeToAnalyticEvents } from "./bridge";
import { generalEvents } from "./launch";
import { analyticsUtilsLogger } from "./loggers";

/** If a plugin fails, only its own events are lost. */
async function attempt(
  { identifier, module }: PluginRecord,
  operation: string,
  ...args: unknown[]
) {
  try {
    await moduleOperation(module, operation)?.(...args);
  } catch (exception) {
    const message = `The analytics plugin ${identifier} failed in ${operation}`;
    analyticsUtilsLogger.warning({ message, exception });
  }
}

const initialized = new WeakSet<object>();

/** Sends every event to the plugins of type "analytics". Each of them first gets the app's data. */
export function AnalyticsPlugins(): null {
  const { plugins, appState } = usePickFromState(["plugins", "appState"]);
  const { appReady } = appState;
  const early = useRef<Parameters<AnalyticsListener>[]>([]);
  useEffect(() => {
    // Until the plugins' configuration is complete, events are kept for them.
    if (!appReady) return subscribeToAnalyticEvents((...event) => early.current.push(event));
    const agents = plugins.filter(
      ({ type, module }) => type === "analytics" && moduleOperation(module, "sendEvent"),
    );
    for (const agent of agents) {
      if (initialized.has(Object(agent.module))) continue;
      initialized.add(Object(agent.module));
      attempt(agent, "initialize", agent.configuration);
    }
    const missed = early.current.splice(0);
    if (agents.length === 0) return;
    const send: AnalyticsListener = (name, properties) => {
      const parameters = { ...generalEvents(appStore.get("appData")), ...properties };
      for (const agent of agents) attempt(agent, "sendEvent", name, parameters);
    };
    for (const event of missed) send(...event);
    return subscribeToAnalyticEvents(send);
  }, [plugins, appReady]);
  return null;
}
