import type { UIComponentRecord } from "@sunvale/config/formats";
import { createListeners } from "@sunvale/host/listeners";
import type { FocusOptions, UIComponentProps } from "@sunvale/rendering/model";
import { useState } from "react";
import type { HeaderOffset } from "../shared/headerOffset";
import { calculateInnerOffset, childIndex, getHeaderOffset, offsetOf } from "./geometry";

type ScrollRiver = NonNullable<UIComponentProps["scrollRiverByOffset"]>;

interface Drawn {
  group: UIComponentRecord;
  children: UIComponentRecord[];
  scrollRiverByOffset?: ScrollRiver;
}

/** The children's own ids by their composite ones, which cannot be taken apart: ids hold hyphens themselves. */
const ownIds = new Map<string, string>();

/** Unique for each copy of a child, and for the same component in another group. */
export function compositeId(groupId: string, childId: string, position: number): string {
  const id = `${groupId}-${childId}-${position}`;
  ownIds.set(id, childId);
  return id;
}

/** For plugins, which get their component with the composite id. */
export const extractId = (id: string): string | undefined => ownIds.get(id);

/**
 * The places of a group's children. They are no React state, since measuring a child must not draw the group again.
 */
function createGroupLayout(initial: Drawn) {
  let drawn = initial;
  const heights: (number | undefined)[] = [];
  const headerOffsets: HeaderOffset[] = [];
  /** The offset inside each child that it last scrolled to: the focus comes back to that place. */
  const innerOffsets: number[] = [];
  /** The offset that the river was last asked to scroll to; it keeps that one when the focus comes back. */
  let asked: number | undefined;
  const measurements = createListeners<void>();

  const placeOf = (position: number) =>
    offsetOf(drawn.children, heights, position) + (innerOffsets[position] ?? 0);

  function scrollTo(position: number) {
    const { group, children, scrollRiverByOffset } = drawn;
    const offset = placeOf(position);
    asked = offset;
    // The river needs the index of the configured child, which copies share.
    const source = group.ui_components?.findIndex(({ id }) => id === children[position]?.id);
    scrollRiverByOffset?.(offset, true, group.id, source);
  }

  return {
    update(next: Drawn) {
      drawn = next;
    },
    measure(position: number, height: number) {
      heights[position] = height;
      measurements.send();
    },
    /** Calls the listener after each measurement. */
    subscribe: measurements.subscribe,
    childIndexAt: (position: number) => childIndex(drawn.children, position),
    innerOffsetAt: (position: number) => calculateInnerOffset(drawn.children, heights, position),
    headerOffsetAt(position: number): HeaderOffset {
      headerOffsets[position] ??= {
        get headerOffset() {
          return getHeaderOffset(drawn.children, heights, position).headerOffset;
        },
      };
      return headerOffsets[position];
    },
    /**
     * The focus also moves without a key, when entries are removed or drawn anew: then it scrolls only to a new
     * offset.
     */
    onFocus(position: number, { direction }: FocusOptions = {}) {
      if (direction || placeOf(position) !== asked) scrollTo(position);
    },
    /** Called by a child with an offset inside itself; its place in the group is added here. */
    scrollInside: ((offset, _keep, childId) => {
      const { group, children } = drawn;
      const position = children.findIndex(
        ({ id }, index) => compositeId(group.id, id, index) === childId,
      );
      if (position < 0) return;
      innerOffsets[position] = offset;
      scrollTo(position);
    }) satisfies ScrollRiver,
  };
}

export type GroupLayout = ReturnType<typeof createGroupLayout>;

export function useGroupLayout(drawn: Drawn): GroupLayout {
  const [layout] = useState(() => createGroupLayout(drawn));
  layout.update(drawn);
  return layout;
}
