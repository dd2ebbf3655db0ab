import type { UIComponentRecord } from "@sunvale/config/formats";
import { populateConfigurationValues } from "@sunvale/config/values/populate";
import type { OrvoPipesData } from "@sunvale/foundation/pipes/model";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { useLatest } from "@sunvale/host/useLatest";
import type { UIComponentProps } from "@sunvale/rendering/model";
import { useInsertionEffect, useLayoutEffect, useMemo, useRef, useState } from "react";
import { boxStyle } from "../shared/boxStyle";
import { allTrue, generateRepeatableUIComponents, splitFeed } from "./groupData";
import { getManifest } from "./manifest";

const entriesOf = (feed: OrvoPipesData | undefined) => feed?.data?.entry ?? [];

/** The group's children. They are computed anew for another record and for the first entries, not for later pages. */
export function useChildren(group: UIComponentRecord, feed: OrvoPipesData | undefined) {
  const count = entriesOf(feed).length;
  const isEmpty = count === 0;
  // biome-ignore lint/correctness/useExhaustiveDependencies: entries of later pages change no children
  const children = useMemo(() => generateRepeatableUIComponents(group, count), [group, isEmpty]);
  return { children, isEmpty };
}

/** A group without a source loads nothing, so its children must not wait. */
export function useGroupFeed({ component: group, orvoPipesData: feed }: UIComponentProps) {
  const isUnfed = !group.data?.source && !feed?.data;
  return useMemo(() => (feed && isUnfed ? { ...feed, loading: false } : feed), [feed, isUnfed]);
}

/** Each child's share of the entries; one whose share stays the same keeps its record. */
export function useSplit(children: UIComponentRecord[], feed: OrvoPipesData | undefined) {
  const previous = useRef<(OrvoPipesData | undefined)[]>([]);
  const shares = useMemo(() => splitFeed(children, feed, previous.current), [children, feed]);
  useInsertionEffect(() => {
    previous.current = shares;
  });
  return shares;
}

const readRules = ({ rules }: UIComponentRecord) =>
  populateConfigurationValues(getManifest().rules.fields, rules);

/** A group keeps the look that it was first drawn with; a television's keeps its rules as well. */
export function useGroupConfiguration(group: UIComponentRecord) {
  const theme = useTheme();
  return useState(() => {
    const styles = populateConfigurationValues(getManifest().styles.fields, group.styles);
    return { container: boxStyle(styles, theme, "group"), rules: readRules(group) };
  })[0];
}

export const useGroupRules = (group: UIComponentRecord) => useMemo(() => readRules(group), [group]);

/** The group has loaded once all of its children have, or when there is nothing to draw. */
export function useLoadReport(count: number, isEmpty: boolean, props: UIComponentProps) {
  const [flags, setFlags] = useState<boolean[]>([]);
  const isLoaded =
    isEmpty || allTrue(Array.from({ length: count }, (_, position) => flags[position] === true));
  const latest = useLatest(props);
  // Reported before the first frame, so that the focus can be in the group by then.
  // biome-ignore lint/correctness/useExhaustiveDependencies: reports again after each failure, since a failure hides the group
  useLayoutEffect(() => {
    if (isLoaded) latest.current.onLoadFinished?.();
  }, [isLoaded, flags]);

  const [reports] = useState(() => ({
    onLoadFinished: (position: number) =>
      setFlags((current) => (current[position] ? current : withFlag(current, position))),
    /**
     * The river does not know the children's positions, so a child's failure is reported as the group's. The other
     * children stay open.
     */
    onLoadFailed(position: number, error: unknown) {
      const { onLoadFailed, componentIndex = 0 } = latest.current;
      onLoadFailed?.({ error, index: componentIndex });
      setFlags((current) => withFlag(current, position));
    },
  }));
  return { isLoaded, ...reports };
}

function withFlag(flags: readonly boolean[], position: number): boolean[] {
  const next = Array.from(flags);
  next[position] = true;
  return next;
}
