/*
 * Draws one component of a screen, using a renderer looked up from the component's type, a second
 * one for its cells, and the feed address for its index. The parent learns by index that loading
 * has finished: either the drawn component says so, or an effect does when the item stays empty.
 * Props are compared by value with dequal, so equal data in new objects causes no new render,
 * while functions still count by identity.
 */
import type { UIComponentRecord } from "@sunvale/config/formats";
import { applyDecorators } from "@sunvale/foundation/pipes/decorators";
import type { Feed } from "@sunvale/foundation/pipes/model";
import { useComponentResolver } from "@sunvale/foundation/plugins/useComponentResolver";
import { dequal } from "dequal";
import { type ComponentType, memo, useCallback, useEffect } from "react";
import { useCellResolver } from "../../cells/useCellResolver";
import type { UIComponentProps } from "../../model";
import { getFeedUrl } from "../components-map/riverComponents";
import { riverLogger } from "../loggers";
import { useMissingTypeWarning } from "../useMissingTypeWarning";
import { useStaysEmpty } from "../useStaysEmpty";

interface RiverItemProps
  extends Pick<
    UIComponentProps,
    "groupId" | "isScreenWrappedInContainer" | "onLoadFailed" | "getStaticComponentFeed"
  > {
  riverId: string;
  item: UIComponentRecord;
  index: number;
  feed: Feed | null | undefined;
  onLoadFinished: (index: number) => void;
}

/** One of a screen's components on phones, with its feed and the renderer of its cells. */
export const RiverItem = memo(function RiverItem({
  item,
  index,
  feed,
  onLoadFinished,
  ...props
}: RiverItemProps) {
  const { component_type: componentType } = item;
  const feedUrl = getFeedUrl(feed, index);
  const Component = useComponentResolver<ComponentType<UIComponentProps>>(
    { componentType, decorators: applyDecorators },
    [],
  );
  const CellRenderer = useCellResolver({ component: item });

  // biome-ignore lint/correctness/useExhaustiveDependencies: told once
  useEffect(() => {
    const data = { item, feedUrl, Component, CellRenderer };
    riverLogger.debug({ message: "mounting component", data, jsOnly: true });
  }, []);
  useMissingTypeWarning(componentType, !Component);

  // Keeps its identity until the index or the parent's callback changes, so the effect below does
  // not report again at each render.
  const finish = useCallback(() => onLoadFinished(index), [onLoadFinished, index]);
  const staysEmpty = useStaysEmpty(item, Boolean(feedUrl || props.getStaticComponentFeed));
  // Reported from here because a component with nothing to show may not report by itself, and a
  // parent waiting for this index would go on waiting.
  useEffect(() => {
    if (staysEmpty) finish();
  }, [staysEmpty, finish]);

  return Component ? (
    <Component
      {...props}
      CellRenderer={CellRenderer}
      component={item}
      componentIndex={index}
      feedUrl={feedUrl}
      id={item.id}
      onLoadFinished={finish}
    />
  ) : null;
}, dequal);
