import {
  useIsNavBarVisible,
  useNavigationPluginData,
} from "@sunvale/foundation/navigation/navBarHooks";
import { usePipesCacheReset } from "@sunvale/foundation/pipes/riverFeeds";
import { useContext, useEffect } from "react";
import { FocusableGroup } from "../../focus/FocusableGroup";
import { focusManager as appFocus } from "../../focus/focusManager";
import { scopesOf } from "../../focus/focusRules";
import { CONTENT_ID } from "../../focus/focusTrails";
import { FocusScopeContext } from "../../focus/Touchable";
import { focusManager } from "../../focus/tvos/focusManager";
import { groupIdsOf } from "../../focus/tvos/groups";
import type { ComponentsMapProps } from "../../model";
import { RiverFooter } from "./RiverFooter";
import { getContentAnchorPoint, startsWithPicker } from "./riverComponents";
import { PickerScreen, TelevisionRiver } from "./TelevisionRiver";

/** Whether the viewer has gone up to the menu meanwhile. */
function isOutsideContent(): boolean {
  const { focused } = appFocus;
  const isContent = (id: string | undefined) => id === CONTENT_ID;
  if (!focused || isContent(focused.props.id)) return false;
  return ![...scopesOf(focused)].some(({ element }) => isContent(element?.props.id));
}

/** Brings the system's focus to a screen that starts in its content, once there is something to focus. */
function InitialFocus() {
  const groupId = groupIdsOf(useContext(FocusScopeContext))[0] ?? "";
  const isNavBarVisible = useIsNavBarVisible();
  const focusesContent = useNavigationPluginData()?.rules?.focus_on_content === true;
  const initialFocusOnContent = focusesContent || !isNavBarVisible;
  useEffect(() => {
    // The system takes note of views that have just been drawn in its next turn.
    const timer = setTimeout(() => {
      if (!isOutsideContent()) focusManager.setInitialAppFocus({ groupId, initialFocusOnContent });
    });
    return () => clearTimeout(timer);
  }, [groupId, initialFocusOnContent]);
  return null;
}

/** The screens of Apple TV, whose system moves the focus between the components. */
export function AppleTVComponentsMap(props: ComponentsMapProps) {
  const { riverId, riverComponents, groupId = riverId, isScreenWrappedInContainer } = props;
  usePipesCacheReset(riverId, riverComponents);
  if (startsWithPicker(riverComponents)) return <PickerScreen {...props} />;
  return (
    <FocusableGroup id={groupId}>
      <TelevisionRiver
        {...props}
        Footer={RiverFooter}
        getStart={getContentAnchorPoint}
        Start={isScreenWrappedInContainer ? undefined : InitialFocus}
      />
    </FocusableGroup>
  );
}
