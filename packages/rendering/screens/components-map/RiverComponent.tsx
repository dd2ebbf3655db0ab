/*
 * Connects one component record to the UI component that draws it. It resolves that component and
 * its cell renderer, picks the feed address by index, and wraps the callbacks of the surrounding
 * list. The wrappers pass on loading results and also combine them with the component's own wish
 * into a single answer on whether the focus may enter. A component that stays empty is reported as
 * finished, but closed to the focus.
 */
import type { UIComponentRecord } from "@sunvale/config/formats";
import { applyDecorators } from "@sunvale/foundation/pipes/decorators";
import type { Feed } from "@sunvale/foundation/pipes/model";
import { useComponentResolver } from "@sunvale/foundation/plugins/useComponentResolver";
import { dequal } from "dequal";
import { type ComponentType, memo, useCallback, useEffect, useRef } from "react";
import { useCellResolver } from "../../cells/useCellResolver";
import { isFocusable } from "../../focus/isFocusable";
import type { FocusNeighbours, UIComponentProps } from "../../model";
import { useMissingTypeWarning } from "../useMissingTypeWarning";
import { useStaysEmpty } from "../useStaysEmpty";
import { getFeedUrl } from "./riverComponents";

interface RiverComponentProps
  extends Pick<
    UIComponentProps,
    | "isReadyToRender"
    | "getStaticComponentFeed"
    | "isScreenWrappedInContainer"
    | "groupId"
    | "screenId"
    | "focusableRiverData"
  > {
  component: UIComponentRecord;
  index: number;
  riverId: string;
  /**
   * The feed of the whole screen, not of this component; the entry at index supplies the address.
   */
  feed: Feed | null | undefined;
  focused: boolean;
  parentFocus: FocusNeighbours;
  scrollByOffset: UIComponentProps["scrollRiverByOffset"];
  onLoadFinished: () => void;
  onLoadFailed: UIComponentProps["onLoadFailed"];
  /**
   * Receives the combined answer. The drawn component gets a property of the same name that only
   * records whether it refuses the focus.
   */
  setIsFocusable: (isFocusable: boolean) => void;
}

type UIComponent = ComponentType<UIComponentProps>;

/** The focus may enter a component that has loaded, unless the component refuses it. It never enters a header. */
function useFocusability(
  component: UIComponentRecord,
  setIsFocusable: (isFocusable: boolean) => void,
) {
  const takesFocus = isFocusable(component);
  // Kept in a ref, so a change causes no redraw and the two flags can arrive in either order.
  // After a failure, for example, isLoaded is false; if the component then allows the focus,
  // isRefused is false but the answer stays false until a load finishes.
  const state = useRef({ isLoaded: true, isRefused: false });
  return useCallback(
    (change: Partial<{ isLoaded: boolean; isRefused: boolean }>) => {
      Object.assign(state.current, change);
      const { isLoaded, isRefused } = state.current;
      setIsFocusable(takesFocus && isLoaded && !isRefused);
    },
    [takesFocus, setIsFocusable],
  );
}

/** One of a screen's components, with its feed and the renderer of its cells. */
export const RiverComponent = memo(
  function RiverComponent({
    component,
    index,
    riverId,
    feed,
    scrollByOffset,
    onLoadFinished,
    onLoadFailed,
    setIsFocusable,
    ...props
  }: RiverComponentProps) {
    const { component_type: componentType } = component;
    const Component = useComponentResolver<UIComponent>(
      { componentType, decorators: applyDecorators },
      [componentType],
    );
    const CellRenderer = useCellResolver({ component });
    const feedUrl = getFeedUrl(feed, index);
    const update = useFocusability(component, setIsFocusable);

    const finish = useCallback(() => {
      // Focusability is updated before the list hears of the load, so the list's reaction already
      // finds the new answer.
      update({ isLoaded: true });
      onLoadFinished();
    }, [update, onLoadFinished]);
    const fail = useCallback<NonNullable<UIComponentProps["onLoadFailed"]>>(
      (failure) => {
        update({ isLoaded: false });
        onLoadFailed?.(failure);
      },
      [update, onLoadFailed],
    );
    const allowFocus = useCallback(
      (isAllowed: boolean) => update({ isRefused: !isAllowed }),
      [update],
    );

    useMissingTypeWarning(componentType, !Component);
    const staysEmpty = useStaysEmpty(component, Boolean(feedUrl || props.getStaticComponentFeed));
    // Does not go through finish, which would set isLoaded to true and open an empty component to
    // the focus. The finished report still goes out, so loading can move on to the next component.
    // It is repeated if the callback changes, so receivers must accept it more than once.
    useEffect(() => {
      if (!staysEmpty) return;
      update({ isLoaded: false });
      onLoadFinished();
    }, [staysEmpty, update, onLoadFinished]);

    // The remaining properties are spread first, so the wrapped callbacks below take precedence
    // over them.
    return Component ? (
      <Component
        {...props}
        CellRenderer={CellRenderer}
        component={component}
        componentIndex={index}
        componentPositionIndex={index}
        feedUrl={feedUrl}
        onLoadFailed={fail}
        onLoadFinished={finish}
        riverId={riverId}
        scrollRiverByOffset={scrollByOffset}
        setIsFocusable={allowFocus}
      />
    ) : null;
  },
  (previous, next) =>
    DRAWN_AGAIN_FOR.every((name) => previous[name] === next[name]) &&
    (previous.component === next.component || dequal(previous.component, next.component)) &&
    (previous.feed === next.feed || dequal(previous.feed, next.feed)),
);

/**
 * Compared by identity, while component and feed may also be equal by content. A property outside
 * these checks causes no redraw when it changes alone, so a new one that the component must follow
 * belongs here. The comparison first runs on a later render, when this constant is already set.
 */
const DRAWN_AGAIN_FOR = [
  "riverId",
  "focused",
  "scrollByOffset",
  "isReadyToRender",
  "parentFocus",
  "setIsFocusable",
  "getStaticComponentFeed",
  "onLoadFinished",
] as const satisfies (keyof RiverComponentProps)[];
