import type { UIComponentRecord } from "@sunvale/config/formats";
import { isFocusable } from "@sunvale/rendering/focus/isFocusable";
import { GROUP_INFO_COMPONENT } from "./groupData";

type Children = readonly UIComponentRecord[];

/** By position; nothing as long as a child has not been measured. */
export type Heights = readonly (number | undefined)[];

const sum = (heights: Heights, from: number, to: number) =>
  heights.slice(from, to).reduce<number>((total, height) => total + (height ?? 0), 0);

/** Where the unbroken run of such children right above a position starts. */
function startOfRun(
  children: Children,
  position: number,
  belongs: (child: UIComponentRecord) => boolean,
): number {
  let start = position;
  while (start > 0) {
    const above = children[start - 1];
    if (!above || !belongs(above)) break;
    start -= 1;
  }
  return start;
}

const isHeader = ({ component_type }: UIComponentRecord) => component_type === GROUP_INFO_COMPONENT;

/** How far below the group's top a child starts, the headers right above it left out. */
export const offsetOf = (children: Children, heights: Heights, position: number): number =>
  sum(
    heights,
    0,
    startOfRun(children, position, (child) => !isFocusable(child)),
  );

/** How high the headers right above a child are, and how many they are. */
export function getHeaderOffset(children: Children, heights: Heights, position: number) {
  const start = startOfRun(children, position, isHeader);
  return { headerOffset: sum(heights, start, position), headersAbove: position - start };
}

/** How high the children right above are that refuse the focus. */
export const calculateInnerOffset = (children: Children, heights: Heights, position: number) =>
  sum(
    heights,
    startOfRun(children, position, (child) => Boolean(Reflect.get(child, "disableFocus"))),
    position,
  );

/** Headers count for none: the child below them takes their place. */
export function childIndex(children: Children, position: number): number {
  const type = children[position]?.component_type;
  if (type === GROUP_INFO_COMPONENT || type === "group-info") return -1;
  return position - getHeaderOffset(children, [], position).headersAbove;
}
