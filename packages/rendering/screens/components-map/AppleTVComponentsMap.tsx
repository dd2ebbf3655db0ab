/*
 * Draws a river inside one focusable group and, once there is content, asks the system to move the
 * focus into it. The list draws the start element with its first loaded component; for a picker it
 * appears after the picker reports that it has loaded. That element then repeats its request on a
 * timer until the focus has moved elsewhere or the attempts run out. Screens wrapped in a
 * container get no start element.
 */
import {
  useIsNavBarVisible,
  useNavigationPluginData,
} from "@sunvale/foundation/navigation/navBarHooks";
import { usePipesCacheReset } from "@sunvale/foundation/pipes/riverFeeds";
import { getBoolFromConfigValue } from "@sunvale/foundation/values/booleans";
import { useContext, useEffect, useMemo, useState } from "react";
import { FocusableGroup } from "../../focus/FocusableGroup";
import { focusManager as appFocus } from "../../focus/focusManager";
import { CONTENT_ID } from "../../focus/focusTrails";
import { riverFocusManager } from "../../focus/riverFocusManager";
import { FocusScopeContext } from "../../focus/Touchable";
import { focusManager } from "../../focus/tvos/focusManager";
import { groupIdsOf } from "../../focus/tvos/groups";
import type { ComponentsMapProps } from "../../model";
import { RiverFooter } from "./RiverFooter";
import { startsWithPicker } from "./riverComponents";
import { PickerScreen, TelevisionRiver } from "./TelevisionRiver";

/**
 * Undefined while nothing has the focus, which isAwaited counts as free to take.
 */
const focusedId = () => appFocus.focused?.props.id;

/** Whether this screen may take the focus: no element has it, or only the element that opened the screen. */
const isAwaited = (openedFrom: string | undefined) =>
  [undefined, CONTENT_ID, openedFrom].includes(focusedId());

/**
 * With a pause of 100 ms, the 20 requests go out at about 0, 100, 200 and so on up to 1900 ms; the
 * next call finds the limit reached and stops.
 */
const ATTEMPTS = 20;
const PAUSE = 100;

/** Moves the system's focus into a screen that starts in its content, as soon as there is something to focus. */
function InitialFocus({ openedFrom }: { openedFrom: string | undefined }) {
  const groupId = groupIdsOf(useContext(FocusScopeContext))[0] ?? "";
  const isNavBarVisible = useIsNavBarVisible();
  const focusesContent = getBoolFromConfigValue(useNavigationPluginData()?.rules?.focus_on_content);
  // A screen without a visible nav bar starts in its content even if the configuration does not
  // ask for it.
  const initialFocusOnContent = focusesContent || !isNavBarVisible;
  useEffect(() => {
    if (!initialFocusOnContent) return;
    let attempts = 0;
    let timer: ReturnType<typeof setTimeout>;
    // The system registers views a little later, and components may draw their content later still.
    const ask = () => {
      // Checked before each request, so the focus is not pulled back once the viewer has moved to
      // another element.
      if (!isAwaited(openedFrom) || attempts === ATTEMPTS) return;
      attempts += 1;
      focusManager.setInitialAppFocus({ groupId, initialFocusOnContent });
      timer = setTimeout(ask, PAUSE);
    };
    timer = setTimeout(ask);
    // The timer variable holds the latest timeout, so this ends the chain on unmount or when a
    // dependency changes. In the second case the effect starts again with zero attempts.
    return () => clearTimeout(timer);
  }, [groupId, initialFocusOnContent, openedFrom]);
  return null;
}

/** The screens of Apple TV, whose system moves the focus between the components. */
export function AppleTVComponentsMap(given: ComponentsMapProps) {
  const { riverId, riverComponents, groupId = riverId, isScreenWrappedInContainer } = given;
  // The list's render callback depends on this record, so a new one on each render would rebuild
  // that callback each time.
  const componentProps = useMemo(() => {
    const screen = { screenId: riverId, isInsideContainer: isScreenWrappedInContainer };
    const screenFocusableGroupId = riverFocusManager.screenFocusableGroupId(screen);
    const focusableRiverData = riverFocusManager.screenFocusableData({ screenFocusableGroupId });
    return { groupId, screenId: riverId, focusableRiverData };
  }, [groupId, riverId, isScreenWrappedInContainer]);
  const props = { ...given, componentProps };
  usePipesCacheReset(riverId, riverComponents);
  // The initializer runs only on the first render, so openedFrom is the element that had the focus
  // when the screen opened. It also keeps Start the same component; a new function per render
  // would remount InitialFocus and restart its attempts.
  const [Start] = useState(() => {
    const openedFrom = focusedId();
    return () => <InitialFocus openedFrom={openedFrom} />;
  });
  const [isPickerLoaded, setIsPickerLoaded] = useState(false);
  const OwnStart = isScreenWrappedInContainer ? undefined : Start;
  return (
    <FocusableGroup id={groupId}>
      {startsWithPicker(riverComponents) ? (
        <>
          <PickerScreen
            {...props}
            Footer={RiverFooter}
            onLoadFinished={() => setIsPickerLoaded(true)}
          />
          {OwnStart && isPickerLoaded && <OwnStart />}
        </>
      ) : (
        <TelevisionRiver {...props} Footer={RiverFooter} Start={OwnStart} />
      )}
    </FocusableGroup>
  );
}
