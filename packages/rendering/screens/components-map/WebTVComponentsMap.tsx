/*
 * Chooses between a picker that takes the whole screen and a river whose components move together.
 * The cache reset runs ahead of that choice, so it covers both. The river is wrapped in the
 * provider of `RiverOffsetContext`, and its components are cut to the length of the feed before
 * they are drawn.
 */
import { RiverOffsetContext } from "@sunvale/foundation/contexts/sharedContexts";
import {
  useIsNavBarVisible,
  useNavigationPluginData,
} from "@sunvale/foundation/navigation/navBarHooks";
import { usePipesCacheReset } from "@sunvale/foundation/pipes/riverFeeds";
import { Spinner } from "@sunvale/foundation/theme/Spinner";
import { getBoolFromConfigValue } from "@sunvale/foundation/values/booleans";
import { useMemo } from "react";
import type { ComponentsMapProps } from "../../model";
import { RiverDrum } from "./RiverDrum";
import { startsWithPicker } from "./riverComponents";
import { PickerScreen, TelevisionRiver } from "./TelevisionRiver";

/** Only as many components as the river's feed has entries for. */
function useFedComponents({ riverComponents, feed }: ComponentsMapProps) {
  // A missing or empty feed sets no limit, so all components stay; 3 entries for 5 components keep
  // the first 3.
  const entries = feed?.entry?.length;
  return useMemo(
    () => (entries ? riverComponents.slice(0, entries) : riverComponents),
    [riverComponents, entries],
  );
}

function MovingScreen(props: ComponentsMapProps) {
  const focusesContent = getBoolFromConfigValue(useNavigationPluginData()?.rules?.focus_on_content);
  const components = useFedComponents(props);
  // A wrapped screen gets `extraOffset` as its fixed top, 0 by default; one that is not wrapped
  // gets none.
  const { isScreenWrappedInContainer, extraOffset = 0, extraAnchorPointYOffset } = props;
  return (
    <TelevisionRiver
      {...props}
      Content={RiverDrum}
      Footer={Spinner}
      extraTop={extraAnchorPointYOffset}
      fixedTop={isScreenWrappedInContainer ? extraOffset : undefined}
      followsMenu={isScreenWrappedInContainer || !focusesContent}
      riverComponents={components}
    />
  );
}

const River = RiverOffsetContext.withProvider(MovingScreen);

/**
 * The screens of Samsung's and LG's televisions and of browsers, where the page moves all components as one element.
 */
export function WebTVComponentsMap({ groupId, ...rest }: ComponentsMapProps) {
  // Memoised, so that the object stays the same between renders for as long as the group does.
  const componentProps = useMemo(() => ({ groupId }), [groupId]);
  const props = { ...rest, componentProps };
  usePipesCacheReset(props.riverId, props.riverComponents);
  const isNavBarVisible = useIsNavBarVisible();
  if (isNavBarVisible && startsWithPicker(props.riverComponents))
    return <PickerScreen {...props} Footer={Spinner} />;
  // A river with another first component is drawn from the start.
  return <River key={props.riverComponents[0]?.id} {...props} />;
}
