import { isComponent } from "@sunvale/foundation/plugins/isComponent";
import { findPluginByIdentifier } from "@sunvale/foundation/plugins/lookup";
import { moduleAnswer, moduleOperation } from "@sunvale/foundation/plugins/operations";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { type ComponentType, useEffect, useMemo, useState } from "react";

/** Subscribes to the cast plugin: it finds devices, and starts or stops casting. */
export function listenToCast(plugin: unknown, listener: () => void): () => void {
  const emitter = memberOf(plugin, "EventEmitter");
  const event = memberOf(plugin, "CAST_STATE_CHANGED");
  moduleOperation(emitter, "addListener")?.(event, listener);
  return () => moduleOperation(emitter, "removeListener")?.(event, listener);
}

/** The cast plugin's module, and the component that plays an entry while the app casts. */
export function useCasting<Props extends object>() {
  const { plugins } = usePickFromState("plugins");
  // Looked up once, since each failed search is logged.
  const plugin = useMemo(() => findPluginByIdentifier("chromecast_kf", plugins)?.module, [plugins]);
  const [isCasting, setIsCasting] = useState(() => Boolean(moduleAnswer(plugin, "isCasting")));

  useEffect(() => {
    let isShown = true;
    const ask = async () => {
      const state = await moduleOperation(plugin, "getCastState")?.();
      if (isShown && plugin) setIsCasting(state === "Connected");
    };
    ask();
    const stop = listenToCast(plugin, ask);
    return () => {
      isShown = false;
      stop();
    };
  }, [plugin]);

  const CastHandler = memberOf(plugin, "CastHandler");
  const Handler: ComponentType<Props> | undefined =
    isCasting && isComponent<Props>(CastHandler) ? CastHandler : undefined;
  return { plugin, CastHandler: Handler };
}
