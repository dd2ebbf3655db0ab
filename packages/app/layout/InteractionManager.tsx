import { useAnalytics } from "@sunvale/foundation/analytics/useAnalytics";
import { attempt } from "@sunvale/foundation/events/attempt";
import { leaveApp } from "@sunvale/foundation/native/tellHost";
import { LONG_KEY_PRESS_TIMEOUT } from "@sunvale/foundation/navigation/hooks";
import type { Navigator } from "@sunvale/foundation/navigation/model";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { routePair } from "@sunvale/foundation/navigation/routes";
import type { Rivers } from "@sunvale/foundation/store/model";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import type { RemoteKeyEvent } from "@sunvale/host/contract";
import { getHost } from "@sunvale/host/current";
import { useLatest } from "@sunvale/host/useLatest";
import { focusManager } from "@sunvale/rendering/focus/focusManager";
import { findWay, NEIGHBOUR, resolveTarget } from "@sunvale/rendering/focus/focusRules";
import { CONTENT_ID, focusTrails } from "@sunvale/rendering/focus/focusTrails";
import { ARROW_KEYS, KEYS, keyCode, keyEventMapper } from "@sunvale/rendering/focus/keys";
import { leadOnByKey } from "@sunvale/rendering/focus/pointer";
import { getSystemFocus } from "@sunvale/rendering/focus/systemFocus";
import { answerMenuButton } from "@sunvale/rendering/focus/TVEventHandlerComponent";
import type { Direction } from "@sunvale/rendering/model";
import { type ReactNode, useEffect } from "react";
import { homeRiverSelector } from "../navigation/selectors";

const neighbourIn = (direction: Direction) =>
  resolveTarget(focusManager.focused?.props[NEIGHBOUR[direction]]);

function moveFocus(direction: Direction) {
  // While a screen is being drawn, its frame has the focus. An arrow that leads nowhere from there, or to a hidden menu,
  // must not keep the focus from the item that the viewer returns to.
  const isFrame = focusManager.focused?.props.id === CONTENT_ID;
  if (isFrame && findWay(neighbourIn(direction), { direction }).length === 0) return;
  leadOnByKey();
  const target = neighbourIn(direction);
  if (target && !target.props.disabled) focusManager.setFocus(target, { direction });
}

/** The routes on which the viewer is at home: home itself, and the hook screens that home shows first. */
export function homeRoutes(rivers: Rivers): string[] {
  const home = homeRiverSelector({ rivers });
  if (!home) return [];
  const hooks = home.hooks?.preload_plugins ?? [];
  return [
    routePair("river", home.id),
    ...hooks.map(({ screen_id }) => routePair("hooks", screen_id)),
  ];
}

interface Surroundings {
  navigator: Navigator;
  rivers: Rivers;
  reportBack: () => void;
}

function goBack({ navigator, rivers, reportBack }: Surroundings) {
  if (getHost().backHandlers.emit() || answerMenuButton()) return;
  if (navigator.canGoBack()) {
    reportBack();
    navigator.goBack();
    return;
  }
  const home = homeRiverSelector({ rivers });
  if (home && !homeRoutes(rivers).includes(navigator.currentRoute)) {
    navigator.goHome();
    return;
  }
  // A film that is about to open must not start while the viewer is away.
  navigator.goBack(false);
  leaveApp();
}

/** Turns the remote's keys into focus moves, presses and steps back. */
export function createKeyRouting(getSurroundings: () => Surroundings) {
  let longPress: ReturnType<typeof setTimeout> | undefined;
  let frame: number | undefined;

  const press = () => {
    const { focused } = focusManager;
    // On devices, an error that nothing catches ends the app.
    attempt("A press", () => focused?.onPress(focused));
    focused?.onPressIn(focused);
    clearTimeout(longPress);
    longPress = setTimeout(() => {
      const held = focusManager.focused;
      held?.onLongPress(held);
    }, LONG_KEY_PRESS_TIMEOUT);
  };

  return {
    onKeyDown({ keyCode: code, repeat }: RemoteKeyEvent) {
      const key = keyCode(keyEventMapper(code));
      if (key.matchesAny(...ARROW_KEYS)) {
        // Repeats that pile up while a frame is late would go on moving after the key is released.
        if (repeat > 0 && frame !== undefined) return;
        frame ??= requestAnimationFrame(() => {
          frame = undefined;
        });
        const direction = key.direction()?.value;
        if (direction) (getSystemFocus()?.onArrow ?? moveFocus)(direction);
        return;
      }
      if (repeat > 0) return;
      if (key.matches(KEYS.Back)) {
        focusTrails.end();
        goBack(getSurroundings());
      } else if (key.matchesAny(KEYS.Enter, KEYS.EnterKeyboard)) press();
    },
    onKeyUp() {
      clearTimeout(longPress);
      const { focused } = focusManager;
      focused?.onPressOut(focused);
    },
    stop() {
      clearTimeout(longPress);
      if (frame !== undefined) cancelAnimationFrame(frame);
    },
  };
}

export function InteractionManager({ children }: { children?: ReactNode }) {
  const navigator = useNavigation();
  const { rivers } = usePickFromState("rivers");
  const { sendHardwareBackButtonClickEvent: reportBack } = useAnalytics();
  const surroundings = useLatest({ navigator, rivers, reportBack });

  useEffect(() => {
    const routing = createKeyRouting(() => surroundings.current);
    const { events } = getHost();
    const subscriptions = [
      events.subscribe("onTvKeyDown", routing.onKeyDown),
      events.subscribe("onTvKeyUp", routing.onKeyUp),
    ];
    return () => {
      for (const unsubscribe of subscriptions) unsubscribe();
      routing.stop();
    };
  }, []);

  return children;
}

export { InteractionManager as InteractionManagerComponent };
