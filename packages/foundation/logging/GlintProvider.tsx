/*
 * Holds the on-screen log level and the open prompt as React state, and offers them with the
 * logging functions through a context. A request for a remote sink without a PIN opens the prompt,
 * whose answer comes back into the same function and ends in a sink being added. The state belongs
 * to one provider, but the sinks are kept in a map of the module, so all providers share them.
 */
import { type ComponentType, type ReactNode, useMemo, useState } from "react";
import { useSelector } from "react-redux";
import { drawOnDemand } from "../plugins/drawOnDemand";
import type { StoreState } from "../store/model";
import { valueAt } from "../values/path";
import { getRemoteSink } from "./bucket";
import { GlintContext, type GlintContextValue, type PinHandler, useGlint } from "./glintContext";
import { addSink, removeSink } from "./glintCore";
import { createLoggerService } from "./logFunctions";

export const GLINT_PLUGIN = "glint_logging_plugin";

/**
 * Loads the prompt's module only once a prompt has to be drawn.
 */
const Prompt = drawOnDemand(() => import("./Prompt").then((module) => module.Prompt));

const service = createLoggerService({ category: "General", subsystem: "GlintContext" });

const selectToastLevel = ({ plugins }: StoreState): unknown => {
  const plugin = Array.isArray(plugins)
    ? plugins.find(({ identifier }) => identifier === GLINT_PLUGIN)
    : undefined;
  return valueAt(plugin?.configuration, "toast_log_level");
};

/** Lets its children show the log on the screen, and send it to the platform's server. */
export function GlintProvider({ children }: { children?: ReactNode }) {
  const configuredLevel = useSelector(selectToastLevel);
  const [logLevel, setLogLevel] = useState<GlintContextValue["logLevel"]>("off");
  const [prompt, setPrompt] = useState<{ message: string; handler?: PinHandler }>();

  // The prompt is left out of the dependencies: opening or closing it does not change the context
  // value, so readers of the context are not redrawn for it.
  const value = useMemo<GlintContextValue>(() => {
    const enablePrompt: GlintContextValue["enablePrompt"] = (message, handler) =>
      setPrompt({ message, handler });
    const addRemoteSink: GlintContextValue["addRemoteSink"] = async (request = {}) => {
      const { pin, sinkName = "remote", sink } = request;
      // Must run before the first `await`, because a PIN prompt that submits nothing hides itself right after.
      if (!sink && !pin) {
        // Passes itself as the handler, so an answer such as `{ pin: "1234" }` arrives as a new
        // request and goes on to the server.
        enablePrompt("Please enter pin to enable remote logging", addRemoteSink);
        return;
      }
      // A given sink is used as it is, without a request. When the server grants none, the result
      // is undefined and nothing is added.
      const added = sink ?? (await getRemoteSink(pin));
      if (added) addSink(sinkName, added);
    };
    return {
      ...service,
      logLevel,
      enableToast: () =>
        setLogLevel(typeof configuredLevel === "string" ? configuredLevel : undefined),
      disableToast: () => setLogLevel("off"),
      overrideLogLevel: setLogLevel,
      enablePrompt,
      disablePrompt: () => setPrompt(undefined),
      addRemoteSink,
      // The default name has to match that of `sinkName` above, or a call without a name would
      // miss the sink.
      removeGlintSink: (name = "remote") => removeSink(name),
    };
  }, [configuredLevel, logLevel]);

  // The initial level `"off"` is a non-empty string, so prompts still appear with it; an
  // undefined, null or empty level hides them.
  return (
    <GlintContext value={value}>
      {children}
      {logLevel && prompt ? <Prompt {...prompt} /> : null}
    </GlintContext>
  );
}

/** Draws the component in a provider of its own, and gives it the value from around that as `glint`. */
export function withGlint<Props extends object>(
  Component: ComponentType<Props & { glint: GlintContextValue }>,
): ComponentType<Props> {
  return function WithGlint(props) {
    // Called outside the new provider, so this is the surrounding value; `useGlint` inside the
    // component gives the new provider's value instead.
    const glint = useGlint();
    return (
      <GlintProvider>
        <Component {...props} glint={glint} />
      </GlintProvider>
    );
  };
}
