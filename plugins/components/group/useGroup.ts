import type { UIComponentRecord } from "@sunvale/config/formats";
import { populateConfigurationValues } from "@sunvale/config/manifest/populate";
import type { OrvoPipesData } from "@sunvale/foundation/model";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import type { UIComponentProps } from "@sunvale/rendering/model";
import { useCallback, useEffect, useMemo, useRef, useState } from "react";
import { containerStyle } from "./containerStyle";
import { allTrue, generateRepeatableUIComponents, splitFeed } from "./groupData";
import { getManifest } from "./manifest";

const entriesOf = (feed: OrvoPipesData | undefined) => feed?.data?.entry ?? [];

/** The children, which follow the group's record; later pages add none, but the first entries do. */
export function useChildren(group: UIComponentRecord, feed: OrvoPipesData | undefined) {
  const count = entriesOf(feed).length;
  const isEmpty = count === 0;
  // biome-ignore lint/correctness/useExhaustiveDependencies: entries of later pages change no children
  const children = useMemo(() => generateRepeatableUIComponents(group, count), [group, isEmpty]);
  return { children, isEmpty };
}

/** A group without a source loads nothing, so its children must not wait. */
function settle(group: UIComponentRecord, feed: OrvoPipesData | undefined) {
  return feed && !group.data?.source && !feed.data ? { ...feed, loading: false } : feed;
}

/** Each child's share of the entries; one whose share stays the same keeps its record. */
export function useSplit(
  group: UIComponentRecord,
  children: UIComponentRecord[],
  feed: OrvoPipesData | undefined,
) {
  const previous = useRef<(OrvoPipesData | undefined)[]>([]);
  return useMemo(() => {
    previous.current = splitFeed(children, settle(group, feed), previous.current);
    return previous.current;
  }, [group, children, feed]);
}

export function useGroupConfiguration(group: UIComponentRecord) {
  const theme = useTheme();
  return useState(() => {
    const { styles, rules } = getManifest();
    return {
      container: containerStyle(
        populateConfigurationValues(styles.fields, group.styles ?? {}),
        theme,
      ),
      rules: populateConfigurationValues(rules.fields, group.rules ?? {}),
    };
  })[0];
}

/** The group has loaded once all of its children have, or when there is nothing to draw. */
export function useLoadReport(
  count: number,
  isEmpty: boolean,
  onLoadFinished: UIComponentProps["onLoadFinished"],
) {
  const [flags, setFlags] = useState<boolean[]>([]);
  const isLoaded =
    isEmpty || allTrue(Array.from({ length: count }, (_, index) => flags[index] === true));
  const report = useRef(onLoadFinished);
  report.current = onLoadFinished;
  useEffect(() => {
    if (isLoaded) report.current?.();
  }, [isLoaded]);
  const finish = useCallback(
    (position: number) =>
      setFlags((current) => {
        if (current[position]) return current;
        const next = Array.from(current);
        next[position] = true;
        return next;
      }),
    [],
  );
  return { isLoaded, finish };
}
