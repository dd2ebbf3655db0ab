import { START_TIMEOUT } from "@sunvale/foundation/events/timeLimit";
import type { HookResult, RunningHook } from "@sunvale/foundation/navigation/hookModel";
import { RequestBuilder } from "@sunvale/foundation/pipes/requestBuilder";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { isWeb } from "@sunvale/host/platform";
import { useEffect, useRef } from "react";
import { StyleSheet, View } from "react-native";
import { setExtraContextKeys, setUrlCtxValues } from "./contextKeys";
import { ErrorScreen } from "./ErrorScreen";
import { logger } from "./loggers";

export interface StartupHookProps {
  callback: (result: HookResult) => void;
  payload: unknown;
  configuration: unknown;
  hookPlugin: RunningHook;
  focused?: boolean;
}

export const TransparentView = () => (
  <View
    style={[
      StyleSheet.absoluteFill,
      { alignItems: "center", justifyContent: "center", backgroundColor: "transparent" },
    ]}
  />
);

function parseKeys(text: unknown): unknown {
  try {
    return typeof text === "string" ? JSON.parse(text) : text;
  } catch {
    logger.warning("Invalid extra_context_keys JSON");
    return null;
  }
}

async function setConfiguredKeys(configuration: unknown): Promise<void> {
  const keys = memberOf(configuration, "extra_context_keys");
  if (keys) await setExtraContextKeys(parseKeys(keys));

  const remoteUrl = memberOf(configuration, "remote_url");
  if (typeof remoteUrl !== "string" || !remoteUrl) return;
  const request = new RequestBuilder().setUrl(await setUrlCtxValues(remoteUrl), {});
  request.timeout = START_TIMEOUT;
  const result = await request.call();
  if (memberOf(result, "error")) return;
  await setExtraContextKeys(memberOf(memberOf(result, "response"), "storage_keys"));
}

/** Writes the configured context keys before the first screen opens. If that fails, the app starts all the same. */
function WebStartup({ callback, payload, configuration }: StartupHookProps) {
  const first = useRef({ callback, payload, configuration });
  useEffect(() => {
    const { callback: finish, payload: given, configuration: configured } = first.current;
    setConfiguredKeys(configured)
      .catch((error: unknown) =>
        logger.warning({ message: "The context keys could not be set", data: { error } }),
      )
      .finally(() => finish({ success: true, payload: given }));
  }, []);
  return <TransparentView />;
}

export function StartupHook(props: StartupHookProps) {
  const { callback, payload, hookPlugin, focused } = props;
  const first = useRef({ callback, payload });
  useEffect(() => {
    if (!isWeb()) first.current.callback({ success: true, payload: first.current.payload });
  }, []);

  if (hookPlugin?.call_type !== "startup") {
    return (
      <ErrorScreen
        focused={focused}
        message="Callback is found for not 'startup' type of plugin"
        onDismiss={() => callback({ success: false, payload })}
      />
    );
  }
  return isWeb() ? <WebStartup {...props} /> : <TransparentView />;
}
