import type { UIComponentRecord } from "@sunvale/config/formats";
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

/** Tells copies of one child apart, and a child from the same component elsewhere. */
export const compositeId = (groupId: string, childId: string, position: number) =>
  `${groupId}-${childId}-${position}`;

/** Where a group's children stand. Kept outside of the drawing: a height that is measured draws nothing again. */
function createGroupLayout(initial: Drawn) {
  let drawn = initial;
  const heights: (number | undefined)[] = [];
  const headerOffsets: HeaderOffset[] = [];
  /** How far inside itself each child has asked to scroll: the focus comes back to that place. */
  const innerOffsets: number[] = [];
  /** Where the river has been asked to stand, which it keeps for when the focus comes back. */
  let asked: number | undefined;

  const placeOf = (position: number) =>
    offsetOf(drawn.children, heights, position) + (innerOffsets[position] ?? 0);

  function scrollTo(position: number) {
    const { group, children, scrollRiverByOffset } = drawn;
    const offset = placeOf(position);
    asked = offset;
    // The river places a child by the record that it was made from.
    const source = group.ui_components?.findIndex(({ id }) => id === children[position]?.id);
    scrollRiverByOffset?.(offset, true, group.id, source);
  }

  return {
    update(next: Drawn) {
      drawn = next;
    },
    measure(position: number, height: number) {
      heights[position] = height;
    },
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
    /** Without a key, the focus comes to another child when entries go, or when all of them are drawn anew. */
    onFocus(position: number, { direction }: FocusOptions = {}) {
      if (direction || placeOf(position) !== asked) scrollTo(position);
    },
    /** A child knows its own offsets only. */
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
