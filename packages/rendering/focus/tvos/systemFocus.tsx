import { FocusView } from "@sunvale/host/focus/FocusView";
import { createContext, useCallback, useContext, useLayoutEffect, useRef, useState } from "react";
import type { FocusElement } from "../../model";
import { focusManager as appFocus } from "../focusManager";
import { enter, takesFocus } from "../focusRules";
import { focusTrails } from "../focusTrails";
import { type Move, registerSystemFocus, type SystemFocus } from "../systemFocus";
import { focusManager, type RegisteredView } from "./focusManager";
import { groupIdsOf } from "./groups";

/** The system tells where its focus is, not which way it came. */
let lastMove: Move | undefined;

const groupIdOf = ({ scope }: FocusElement) => groupIdsOf(scope)[0] ?? "";

/** An element as the manager of this focus knows it. */
function describe(element: FocusElement, isPreferred: boolean): RegisteredView {
  return {
    isGroup: false,
    get props() {
      const isFirst = element.scope?.getSurvivors?.()[0] === element;
      return {
        id: element.props.id,
        groupId: groupIdOf(element),
        preferredFocus: isPreferred || isFirst,
        initialFocus: isPreferred || isFirst,
      };
    },
    setFocus(move, done) {
      const { focused } = appFocus;
      // An area takes the system's focus also while there is nothing in it: back to where it is seen.
      if (focused && focused !== element && element.isVacant?.()) {
        return focusManager.forceFocusableFocus(groupIdOf(focused), focused.props.id, done);
      }
      if (focused !== element && focusTrails.isComingBack()) {
        // Until the focus is back where the viewer left it, the system rests on whatever is there.
        if (!focusTrails.hasArrived(focused)) return done?.();
        // Then only the viewer moves it, and not each of their moves comes as an arrow.
        focusTrails.end();
      }
      // A list that lies in the element knows which of its items is to have the focus.
      if (element.getEntrance?.()) appFocus.setFocus(element);
      else appFocus.follow(element, { direction: move?.value });
      done?.();
    },
    press: () => element.onPress(element),
  };
}

/** Registers a view for as long as it is drawn; another one may have taken its id by the end. */
function useRegistration(id: string, create: () => RegisteredView) {
  const latest = useRef(create);
  latest.current = create;
  useLayoutEffect(() => {
    const component = focusManager.register({ id, component: latest.current() });
    const { isGroup: group } = component;
    return () => {
      if (focusManager.isRegistered(id, component)) focusManager.unregister(id, { group });
    };
  }, [id]);
}

/** Tells a frame of those that lie in it. */
const OuterFrameContext = createContext<(() => () => void) | null>(null);

/** The elements that others lie in. */
const areas = new WeakSet<FocusElement>();

function useIsArea() {
  const [isArea, setIsArea] = useState(false);
  const count = useRef(0);
  const join = useCallback(() => {
    const add = (change: number) => {
      count.current += change;
      setIsArea(count.current > 0);
    };
    add(1);
    return () => add(-1);
  }, []);
  const joinOuter = useContext(OuterFrameContext);
  useLayoutEffect(() => joinOuter?.(), [joinOuter]);
  return [isArea, join] as const;
}

const Frame: SystemFocus["Frame"] = ({ element, isPreferred = false, style, children }) => {
  const { id } = element.props;
  const [isArea, join] = useIsArea();
  useLayoutEffect(() => {
    if (!isArea) return;
    areas.add(element);
    return () => void areas.delete(element);
  }, [element, isArea]);
  useRegistration(id, () => describe(element, isPreferred));
  return (
    <OuterFrameContext value={join}>
      <FocusView
        canFocus={() => enter(element) !== undefined}
        isClosed={!takesFocus(element)}
        groupId={groupIdOf(element)}
        id={id}
        isArea={isArea}
        isPreferred={isPreferred}
        onFocus={() => focusManager.setFocus(id, lastMove)}
        style={style}
      >
        {children}
      </FocusView>
    </OuterFrameContext>
  );
};

const canAlwaysFocus = () => true;
const noop = () => {};

const GroupFrame: SystemFocus["GroupFrame"] = ({ scope, options, children }) => {
  const { groupId: id, parent } = scope;
  const [parentFocusableGroupId = ""] = groupIdsOf(parent);
  const latest = useRef(options);
  latest.current = options;
  useRegistration(id, () => ({
    isGroup: true,
    get props() {
      return { id, parentFocusableGroupId, preferredFocus: latest.current.preferredFocus };
    },
    willReceiveFocus: (move) => latest.current.willReceiveFocus?.(move),
    hasLostFocus: (view, move) => latest.current.hasLostFocus?.(view, move),
  }));
  return options.keepsFocus ? (
    <FocusView
      canFocus={canAlwaysFocus}
      groupId={parentFocusableGroupId}
      id={id}
      isArea
      isTrap
      onFocus={noop}
    >
      {children}
    </FocusView>
  ) : (
    children
  );
};

/** The groups around the focus. */
let entered: string[] = [];

function tellGroups(focused: FocusElement | null) {
  const left = entered;
  entered = groupIdsOf(focused?.scope);
  for (const id of left) {
    const group = entered.includes(id) ? undefined : focusManager.getGroupById(id);
    group?.hasLostFocus?.(group, lastMove);
  }
  for (const id of entered) {
    if (!left.includes(id)) focusManager.getGroupById(id)?.willReceiveFocus?.(lastMove);
  }
}

/** Has the system's focus follow where the app sends its own, and the other way round. */
export function followSystemFocus(): void {
  registerSystemFocus({
    Frame,
    GroupFrame,
    onArrow(value) {
      lastMove = { value };
      const wasComingBack = focusTrails.isComingBack();
      focusTrails.end();
      if (!wasComingBack) return;
      // The system may have moved its focus before it tells of the arrow.
      const moved = focusManager.getCurrentFocus();
      if (!moved) return;
      appFocus.updateFocusedSilently(null);
      moved.setFocus?.(lastMove);
    },
  });
  appFocus.subscribe(() => {
    const { focused } = appFocus;
    tellGroups(focused);
    // The system would enter an area by itself, while the viewer's place in it is still to be drawn.
    if (focused && areas.has(focused) && focusTrails.isComingBack()) return;
    if (!focused || focusManager.getCurrentFocus()?.props.id === focused.props.id) return;
    focusManager.forceFocusableFocus(groupIdOf(focused), focused.props.id);
  });
}
