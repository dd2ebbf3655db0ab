/*
 * Chooses between two layouts for a television screen: a screen picker alone, or a list of
 * components from which the hidden ones are removed. In both cases the cache reset gets the
 * river's full list, before anything is filtered.
 */
import { usePipesCacheReset } from "@sunvale/foundation/pipes/riverFeeds";
import { useMemo } from "react";
import type { ComponentsMapProps } from "../../model";
import { RiverFooter } from "./RiverFooter";
import { isScreenPicker, joinRiverComponentsId, withoutHiddenComponents } from "./riverComponents";
import { PickerScreen, TelevisionRiver } from "./TelevisionRiver";

/** The components that have content or may still get some, with their feeds. */
function useDrawnComponents({ riverComponents, feed, getStaticComponentFeed }: ComponentsMapProps) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: the same ids are the same components
  return useMemo(
    () =>
      getStaticComponentFeed
        ? { components: riverComponents, feed }
        : withoutHiddenComponents(riverComponents, feed),
    [joinRiverComponentsId(riverComponents), feed, getStaticComponentFeed],
  );
}

/**
 * The filtered components and feed come after the spread, so they replace the given ones. They
 * must be replaced together, because each component finds its feed by its index.
 */
function ComponentsList(props: ComponentsMapProps) {
  const { components, feed } = useDrawnComponents(props);
  return (
    <TelevisionRiver {...props} Footer={RiverFooter} feed={feed} riverComponents={components} />
  );
}

export function AndroidTVComponentsMap(props: ComponentsMapProps) {
  usePipesCacheReset(props.riverId, props.riverComponents);
  return isScreenPicker(props) ? (
    <PickerScreen {...props} Footer={RiverFooter} />
  ) : (
    <ComponentsList {...props} />
  );
}
