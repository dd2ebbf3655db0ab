/*
 * Gives a component the river stored under its screen id, so that the component itself can rely on
 * having one. An unknown id leads to a warning in the log and an empty place on the screen.
 */
import type { LayoutScreen } from "@sunvale/config/formats";
import { ownMember } from "@sunvale/config/values/ownMember";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { type ComponentType, type Key, useEffect } from "react";
import { riverLogger } from "./loggers";

export interface RiverProps {
  river: LayoutScreen;
  screenId: string;
  screenData: unknown;
}

/** Finds the river to draw; without one nothing is drawn. */
export const withRiver = <Props extends RiverProps>(Component: ComponentType<Props>) =>
  function WithRiver(
    props: Omit<Props, keyof RiverProps> & {
      screenId: string;
      screenData?: unknown;
      key?: Key;
    },
  ) {
    const { screenId, screenData } = props;
    const river = ownMember(usePickFromState("rivers").rivers, screenId);
    const isMissing = !river;
    // This hook stands before the early return because React needs the same hooks in each render.
    // As an effect it warns once per change of its dependencies, not on each render.
    useEffect(() => {
      if (!isMissing) return;
      const message = `The layout has no screen "${screenId}", and its content_types name none for it`;
      riverLogger.warning({ message, data: { type: memberOf(screenData, "type") } });
    }, [isMissing, screenId, screenData]);
    if (!river) return null;
    // The key remounts the component for another screen id, so no state carries over.
    return (
      <Component
        {...(props as unknown as Props)}
        key={screenId}
        river={river}
        screenData={screenData ?? river}
        screenId={screenId}
      />
    );
  };
