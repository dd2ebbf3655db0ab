import { OrvoHookModalContext } from "@sunvale/foundation/contexts/hookModalContext";
import { ScreenResolver } from "@sunvale/rendering/screens/ScreenResolver";
import { useContext } from "react";
import { ModalPresenter } from "./ModalPresenter";

/** Shows the screens of hooks that run for an entry without a navigation, for example before it becomes a favourite. */
export function HookModal() {
  const { state, isHooksExecutionInProgress, isPresentationFullScreen } = useContext(
    OrvoHookModalContext.baseContext,
  );
  const { path, screenData } = state;
  if (!isHooksExecutionInProgress || !isPresentationFullScreen || !path) return null;
  // Fades in, since most hooks end before anything can be seen; otherwise the screen would flash before a film.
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
