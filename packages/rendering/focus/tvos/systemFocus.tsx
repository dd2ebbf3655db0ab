import { attempt } from "@sunvale/foundation/events/attempt";
import { FocusView } from "@sunvale/host/focus/FocusView";
import { useLatest } from "@sunvale/host/useLatest";
import { createContext, useCallback, useContext, useLayoutEffect, useRef, useState } from "react";
import type { FocusElement } from "../../model";
import { focusManager as appFocus } from "../focusManager";
import { enter, scopesOf, takesFocus } from "../focusRules";
import { CONTENT_ID, focusTrails, isInContent } from "../focusTrails";
import { type Move, registerSystemFocus, type SystemFocus } from "../systemFocus";
import { focusManager, type RegisteredView } from "./focusManager";
import { groupIdsOf } from "./groups";

/** The latest arrow key, since the system reports where its focus is, but not the direction. */
let lastMove: Move | undefined;

const groupIdOf = ({ scope }: FocusElement) => groupIdsOf(scope)[0] ?? "";

/** Asks the system to move its focus to this element. */
const request = (element: FocusElement, done?: () => void) =>
  focusManager.forceFocusableFocus(groupIdOf(element), element.props.id, done);

/** The menu as a whole has the focus when the screen to which the viewer returns has nothing left to focus. */
const leadsIntoMenu = (focused: FocusElement | null, element: FocusElement) =>
  !isInContent(element) && [...scopesOf(element)].some((scope) => scope.element === focused);

/**
 * Whether the element or one around it has this id. Asking the system for that id leads back to the element. Two lists
 * of plugins may have the same id, too.
 */
const liesIn = (element: FocusElement, id: string) =>
  [element, ...[...scopesOf(element)].map((scope) => scope.element)].some(
    (each) => each?.props.id === id,
  );

/** The elements that the focus enters before their neighbours. */
const preferred = new Set<FocusElement>();

/**
 * Where the focus goes when the viewer changes between the menu and the content. The system would return to what had
 * the focus last, although the content has scrolled back to its top, and the menu may be drawn anew.
 */
function findEntry(focused: FocusElement | null, element: FocusElement): FocusElement {
  if (!focused) return element;
  const outer = [...scopesOf(element)].map((scope) => scope.element);
  const content = outer.find((each) => each?.props.id === CONTENT_ID);
  const isFromContent = focused.props.id === CONTENT_ID || isInContent(focused);
  if (content) {
    if (isFromContent) return element;
    // A screen picker is entered through one of its two parts, since the content as a whole has no single list.
    const inside = outer.slice(0, outer.indexOf(content) + 1);
    const area = inside.findLast((each) => each?.getEntrance?.()) ?? content;
    const top = enter(area, true)?.at(-1);
    return top && top !== element && !outer.includes(top) ? area : element;
  }
  if (!isFromContent && !outer.includes(focused)) return element;
  const isBeside = (each: FocusElement) => groupIdOf(each) === groupIdOf(element);
  return [...preferred].find(isBeside) ?? element;
}

/** Describes an element for the manager of Apple TV's focus. */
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
      const requested = focusManager.getRequested();
      // An empty area can take the system's focus too, so the focus returns to the element that shows it.
      if (focused && focused !== element && element.isVacant?.()) {
        // Of the whole menu, the system would choose an item by itself.
        const item = [...preferred].find((each) => leadsIntoMenu(focused, each));
        return request(item ?? focused, done);
      }
      if (focused !== element && focusTrails.isComingBack() && !leadsIntoMenu(focused, element)) {
        // The system's focus may rest on any view until the app has found one that can show the focus: the one that the
        // viewer left, or another one if that is gone.
        if (!focused || areas.has(focused) || focused.isVacant?.()) return done?.();
        // The view for which the app has asked may have been drawn anew since.
        if (requested === focused.props.id && !liesIn(element, requested)) {
          return request(focused, done);
        }
        // From then on only the viewer moves it, and not every move of theirs arrives as an arrow key.
        focusTrails.end();
      }
      const entry = requested === element.props.id ? element : findEntry(focused, element);
      if (entry !== element) appFocus.setFocus(entry, { direction: move?.value });
      // A list inside the element decides which of its items gets the focus.
      else if (element.getEntrance?.()) appFocus.setFocus(element);
      else appFocus.follow(element, { direction: move?.value });
      done?.();
    },
    press: () => attempt("A press", () => element.onPress(element)),
  };
}

/** Registers a view for as long as it is drawn. By then another view may have taken over its id. */
function useRegistration(id: string, create: () => RegisteredView) {
  const latest = useLatest(create);
  useLayoutEffect(() => {
    const component = focusManager.register({ id, component: latest.current() });
    const { isGroup: group } = component;
    return () => {
      if (focusManager.isRegistered(id, component)) focusManager.unregister(id, { group });
    };
  }, [id]);
}

/** Informs a frame of the frames inside it. */
const OuterFrameContext = createContext<(() => () => void) | null>(null);

/** The elements that hold other ones. */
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
  useLayoutEffect(() => {
    if (!isPreferred) return;
    preferred.add(element);
    return () => void preferred.delete(element);
  }, [element, isPreferred]);
  useRegistration(id, () => describe(element, isPreferred));
  return (
    <OuterFrameContext value={join}>
      <FocusView
        // The system passes what is empty. Only the content as a whole may have the focus meanwhile, or nothing would.
        canFocus={() => enter(element, id !== CONTENT_ID) !== undefined}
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
  const latest = useLatest(options);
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

/** The ids of the groups around the focus. */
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

/** Keeps the system's focus and the app's focus on the same element. */
export function followSystemFocus(): void {
  registerSystemFocus({
    Frame,
    GroupFrame,
    onArrow(value) {
      lastMove = { value };
      const wasComingBack = focusTrails.isComingBack();
      focusTrails.end();
      if (!wasComingBack) return;
      // The system may move its focus before it reports the arrow key.
      const moved = focusManager.getCurrentFocus();
      if (!moved) return;
      appFocus.updateFocusedSilently(null);
      moved.setFocus?.(lastMove);
    },
  });
  appFocus.subscribe(() => {
    const { focused } = appFocus;
    tellGroups(focused);
    // The system would enter the area by itself, although the item to which the viewer returns is not drawn yet.
    if (focused && areas.has(focused) && focusTrails.isComingBack()) return;
    if (!focused || focusManager.getCurrentFocus()?.props.id === focused.props.id) return;
    request(focused);
  });
}
