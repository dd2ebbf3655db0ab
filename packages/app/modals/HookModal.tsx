import { OrvoHookModalContext } from "@sunvale/foundation/contexts/hookModalContext";
import { getPathAttributes } from "@sunvale/foundation/navigation/routes";
import { createUUID } from "@sunvale/foundation/values/uuid";
import { isTV } from "@sunvale/host/platform";
import { ScreenResolver } from "@sunvale/rendering/screens/ScreenResolver";
import { useContext, useEffect, useLayoutEffect, useMemo, useState } from "react";
import { StyleSheet, View } from "react-native";
import { ModalPresenter } from "./ModalPresenter";
import { UnseenHook, useIsUnseen } from "./UnseenHook";

/** The longest time between the taps of a double tap, in milliseconds. */
const DOUBLE_TAP = 450;

const styles = StyleSheet.create({ shield: { ...StyleSheet.absoluteFill, zIndex: 1 } });

/** Whether a hook's screen was closed so recently that a second tap may still be meant for it. */
function useWasJustClosed(isOpen: boolean): boolean {
  const [wasClosed, setWasClosed] = useState(false);
  useLayoutEffect(() => {
    if (!isOpen || isTV()) return;
    return () => setWasClosed(true);
  }, [isOpen]);
  useEffect(() => {
    if (!wasClosed) return;
    const timer = setTimeout(setWasClosed, DOUBLE_TAP, false);
    return () => clearTimeout(timer);
  }, [wasClosed]);
  return wasClosed;
}

/** Shows the screens of hooks that run for an entry without a navigation, for example before it becomes a favourite. */
export function HookModal() {
  const { state, isHooksExecutionInProgress, isPresentationFullScreen } = useContext(
    OrvoHookModalContext.baseContext,
  );
  const { path, screenData } = state;
  const isOpen = Boolean(isHooksExecutionInProgress && isPresentationFullScreen && path);
  const isUnseen = useIsUnseen(screenData);
  // The layout may list the same screen twice. Each hook has its own data, and starts anew.
  // biome-ignore lint/correctness/useExhaustiveDependencies: another key for each hook
  const key = useMemo(createUUID, [screenData]);
  const wasJustClosed = useWasJustClosed(isOpen && !isUnseen);
  if (!isOpen || !path) {
    // Takes the second tap, which would otherwise press what appears below.
    return wasJustClosed ? <View style={styles.shield} /> : null;
  }
  if (isUnseen) return <UnseenHook key={key} screenData={screenData} />;
  // Fades in, since most hooks end before anything can be seen; otherwise the screen would flash before a film.
  return (
    <ModalPresenter animationType="fade" key={key} transparent visible>
      {(focus) => (
        <ScreenResolver
          {...focus}
          screenData={screenData}
          screenId={getPathAttributes({ pathname: path })[0]?.screenId ?? ""}
          screenType="hooks"
        />
      )}
    </ModalPresenter>
  );
}
