import type { LayoutScreen } from "@sunvale/config/formats";
import { ownMember } from "@sunvale/config/values/ownMember";
import type { Rivers } from "@sunvale/foundation/store/model";
import type { ComponentType, Key } from "react";

export interface RiverProps {
  river: LayoutScreen;
  screenId: string;
  screenData: unknown;
}

/** Finds the river to draw; without one nothing is drawn. */
export const withRiver = <Props extends RiverProps>(Component: ComponentType<Props>) =>
  function WithRiver(
    props: Omit<Props, keyof RiverProps> & {
      rivers: Rivers;
      screenId: string;
      screenData?: unknown;
      key?: Key;
    },
  ) {
    const { rivers, screenId, screenData } = props;
    const river = ownMember(rivers, screenId);
    if (!river) return null;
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
