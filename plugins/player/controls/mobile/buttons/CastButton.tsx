import { isComponent } from "@sunvale/foundation/plugins/isComponent";
import { moduleOperation } from "@sunvale/foundation/plugins/operations";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { useEffect, useState } from "react";
import { TouchableOpacity } from "react-native";
import { listenToCast } from "../../../core/playable/casting";
import { logger } from "../logger";
import { type ButtonSize, buttonSizes, buttonStyle } from "./Button";

export const CAST_WARNING_MSG = "Skipped render of chromecast button in player";

/**
 * Casts the film, while there is a device nearby. The cast plugin draws the button and handles its touches. It is for
 * controls from outside; those of the app have no place for it.
 */
export function CastButton({ size }: { size: ButtonSize }) {
  const { plugins } = usePickFromState("plugins");
  const module = plugins.find(({ identifier }) => identifier === "chromecast_kf")?.module;
  const state = useCastState(module);
  const isAvailable = Boolean(state) && state !== "NoDevicesAvailable";
  // biome-ignore lint/correctness/useExhaustiveDependencies: logged once each time
  useEffect(() => {
    if (!isAvailable) logger.warning({ message: CAST_WARNING_MSG, data: state });
  }, [isAvailable, module]);
  const Face = memberOf(module, "Component");
  return isAvailable && isComponent<{ origin: string; tintColor: string }>(Face) ? (
    <TouchableOpacity style={[buttonStyle, buttonSizes[size]]}>
      <Face origin="Player" tintColor="#FFFFFFFF" />
    </TouchableOpacity>
  ) : null;
}

function useCastState(module: unknown): unknown {
  const [state, setState] = useState<unknown>();
  useEffect(() => {
    if (!module) return;
    let isShown = true;
    const ask = async () => {
      const answer = await moduleOperation(module, "getCastState")?.();
      if (isShown) setState(answer);
    };
    ask();
    const stop = listenToCast(module, () => {
      setState(memberOf(module, "status"));
      ask();
    });
    return () => {
      isShown = false;
      stop();
    };
  }, [module]);
  return state;
}
