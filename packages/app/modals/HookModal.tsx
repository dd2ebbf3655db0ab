import { OrvoHookModalContext } from "@sunvale/foundation/contexts/hookModalContext";
import { ScreenResolver } from "@sunvale/rendering/screens/ScreenResolver";
import { useContext } from "react";
import { ModalPresenter } from "./ModalPresenter";

/** Shows the screens of hooks that run for an entry without a navigation, as before a favourite is kept. */
export function HookModal() {
  const { state, isHooksExecutionInProgress, isPresentationFullScreen } = useContext(
    OrvoHookModalContext.baseContext,
  );
  const { path, screenData } = state;
  if (!isHooksExecutionInProgress || !isPresentationFullScreen || !path) return null;
  // Most are done before it can be seen: a film must not open with a flash.
  return (
    <ModalPresenter animationType="fade" key={path} transparent visible>
      {(focus) => (
        <ScreenResolver
          {...focus}
          screenData={screenData}
          screenId={path.replace("/hooks/", "")}
          screenType="hooks"
        />
      )}
    </ModalPresenter>
  );
}
