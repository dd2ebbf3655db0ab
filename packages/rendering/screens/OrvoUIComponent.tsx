import { isEmptyOrNil } from "@sunvale/config/values/transforms";
import { kindOfFailure } from "@sunvale/foundation/http/failures";
import { useLatest } from "@sunvale/host/useLatest";
import { type ComponentType, useEffect, useLayoutEffect } from "react";
import { View } from "react-native";
import { useNothingToFocus } from "../focus/nothingToFocus";
import type { UIComponentProps } from "../model";
import { PartBoundary } from "../views/PartBoundary";
import { useExpectedFeed } from "./components-map/ScreenLoadingMeasurements";

type UIComponent = ComponentType<UIComponentProps>;

interface WrapperOptions {
  /** The component reports `onLoadFinished` itself. */
  skipOnLoadFinished?: boolean;
  /** The component is drawn even without a data source. */
  allowsEmptyDataSource?: boolean;
}

export interface OrvoUIComponentParts {
  Component: UIComponent;
  ErrorComponent?: UIComponent;
  LoadingComponent?: UIComponent;
  options?: WrapperOptions;
}

const isParts = (value: UIComponent | OrvoUIComponentParts): value is OrvoUIComponentParts =>
  "Component" in value && Boolean(value.Component);

const fed = new WeakSet<UIComponent>();

/** Whether a component shows nothing without a feed. */
export const needsFeed = (Component: UIComponent) => fed.has(Component);

/** Draws a UI component according to the state of its feed, and reports to the screen when it has loaded or failed. */
export function OrvoUIComponent(
  first: UIComponent | OrvoUIComponentParts,
  secondError?: UIComponent,
  secondLoading?: UIComponent,
  secondOptions?: WrapperOptions,
): UIComponent {
  const parts = isParts(first)
    ? first
    : {
        Component: first,
        ErrorComponent: secondError,
        LoadingComponent: secondLoading,
        options: secondOptions,
      };
  const { Component, ErrorComponent, LoadingComponent, options } = parts;
  const skipsOnLoadFinished = options?.skipOnLoadFinished === true;
  const allowsEmptyDataSource = options?.allowsEmptyDataSource === true;

  /** Replaces a component that cannot be drawn, and keeps the focus from entering its place. */
  function Failed(props: UIComponentProps) {
    const { setIsFocusable, onLoadFinished } = props;
    useNothingToFocus();
    useLayoutEffect(() => {
      setIsFocusable?.(false);
      return () => {
        setIsFocusable?.(true);
        if (!skipsOnLoadFinished) onLoadFinished?.();
      };
    }, [setIsFocusable, onLoadFinished]);
    return ErrorComponent ? <ErrorComponent {...props} /> : null;
  }

  function OrvoComponent(props: UIComponentProps) {
    const { component, componentIndex, orvoPipesData, isReadyToRender } = props;
    const loading = orvoPipesData?.loading;
    const error = orvoPipesData?.error;
    const latest = useLatest(props);

    const isDrawnAlone = allowsEmptyDataSource && isEmptyOrNil(component.data?.source);
    const hasFailed = Boolean(error) && !isDrawnAlone;
    const isMissing = Boolean(orvoPipesData?.url) && !orvoPipesData?.data;
    useExpectedFeed(isMissing && kindOfFailure(error) !== "refusal");
    // biome-ignore lint/correctness/useExhaustiveDependencies: a retry may be over before it is drawn as loading
    useEffect(() => {
      if (!skipsOnLoadFinished && loading === false) latest.current.onLoadFinished?.();
    }, [loading, hasFailed]);
    // Reported last, because a failed component also counts as loaded, but must not take the focus.
    useEffect(() => {
      if (!hasFailed) return;
      const { onLoadFailed, componentIndex: index } = latest.current;
      onLoadFailed?.({ error, index });
    }, [hasFailed, error]);

    const drawn = (
      <PartBoundary
        drawnFrom={[component, orvoPipesData?.data]}
        fallback={<Failed {...props} />}
        onFailure={(thrown) => props.onLoadFailed?.({ error: thrown, index: componentIndex })}
      >
        <Component {...props} />
      </PartBoundary>
    );
    if (isDrawnAlone) return drawn;
    if (loading && !orvoPipesData?.data)
      return LoadingComponent ? <LoadingComponent {...props} /> : null;
    if (hasFailed) return ErrorComponent ? <ErrorComponent {...props} /> : null;
    if (isReadyToRender?.(componentIndex) ?? true) return drawn;
    return <View style={{ width: 1000, height: 1000, flexGrow: 1 }} />;
  }
  if (!allowsEmptyDataSource) fed.add(OrvoComponent);
  return OrvoComponent;
}
