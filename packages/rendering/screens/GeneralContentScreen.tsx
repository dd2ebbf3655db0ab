import type { UIComponentRecord } from "@sunvale/config/formats";
import { useLayoutVersion } from "@sunvale/foundation/navigation/hooks";
import type { Feed } from "@sunvale/foundation/pipes/model";
import { memo, useEffect } from "react";
import { useActions } from "../actions/useActions";
import type { ComponentsMapProps } from "../model";
import { CellTapContext, type CellTapHandler } from "../taps/CellTapContext";
import { ComponentsMap } from "./ComponentsMap";
import { generalContentLogger as logger } from "./loggers";
import { useScreenData } from "./riverHooks";

export { logger };

interface GeneralContentScreenProps
  extends Pick<
    ComponentsMapProps,
    | "feed"
    | "groupId"
    | "getStaticComponentFeed"
    | "scrollViewExtraProps"
    | "extraAnchorPointYOffset"
    | "extraOffset"
    | "isScreenWrappedInContainer"
    | "focused"
    | "parentFocus"
  > {
  screenId: string;
  /** Drawn instead of the river's own components. */
  components?: UIComponentRecord[];
  /** A function that handles taps, or the name of the action plugin that does. */
  cellTapAction?: CellTapHandler | string;
  componentsMapExtraProps?: Partial<ComponentsMapProps>;
}

/** The value when it is of that type, else false. */
export const whenMatchingType = <Value,>(type: "string" | "function", value: Value) =>
  typeof value === type ? value : false;

/** Only older layouts support feeds that list other feeds. */
function useSupportedFeed(feed: Feed | null | undefined, screenId: string) {
  const isV2 = useLayoutVersion({ isV2: true });
  useEffect(() => {
    if (!isV2 || !feed) return;
    logger.warning({
      message:
        "Feed of feeds are not supported in layouts v2. Passed 'feed' parameter will be ignored",
      data: { layoutVersion: "v2", feed, screenId },
    });
  }, [isV2, feed, screenId]);
  return isV2 ? undefined : feed;
}

/** A river made of UI components. A navigation draws it again only if the river has changed. */
export const GeneralContentScreen = memo(function GeneralContentScreen({
  screenId,
  components,
  cellTapAction,
  feed,
  groupId = `general-content-screen-${screenId}`,
  componentsMapExtraProps = {},
  ...rest
}: GeneralContentScreenProps) {
  const river = useScreenData(screenId);
  const actionId =
    whenMatchingType("string", cellTapAction) || river?.general?.on_cell_tap_action_id;
  const action = useActions(typeof actionId === "string" && actionId ? actionId : undefined);
  const supportedFeed = useSupportedFeed(feed, screenId);
  return (
    <CellTapContext.Provider value={whenMatchingType("function", cellTapAction) || action}>
      <ComponentsMap
        {...rest}
        feed={supportedFeed}
        groupId={groupId}
        riverComponents={components ?? river?.ui_components ?? []}
        riverId={screenId}
        {...componentsMapExtraProps}
      />
    </CellTapContext.Provider>
  );
});
