import type { UIComponentRecord } from "@sunvale/config/formats";
import { isFocusable } from "@sunvale/rendering/focus/isFocusable";
import { GROUP_INFO_COMPONENT } from "./groupData";

type Children = readonly UIComponentRecord[];

/** By the child's position; undefined until the child has been measured. */
export type Heights = readonly (number | undefined)[];

const sum = (heights: Heights, from: number, to: number) =>
  heights.slice(from, to).reduce<number>((total, height) => total + (height ?? 0), 0);

/** The first position of the unbroken run of matching children directly above the given one. */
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

/** The distance from the group's top to a child, or to the children without focus directly above it. */
export const offsetOf = (children: Children, heights: Heights, position: number): number =>
  sum(
    heights,
    0,
    startOfRun(children, position, (child) => !isFocusable(child)),
  );

/** The height and the number of the headers directly above a child. */
export function getHeaderOffset(children: Children, heights: Heights, position: number) {
  const start = startOfRun(children, position, isHeader);
  return { headerOffset: sum(heights, start, position), headersAbove: position - start };
}

/** The height of the children directly above that cannot be focused. */
export const calculateInnerOffset = (children: Children, heights: Heights, position: number) =>
  sum(
    heights,
    startOfRun(children, position, (child) => Boolean(Reflect.get(child, "disableFocus"))),
    position,
  );

/** The child's index among the children without headers; -1 for a header. */
export function childIndex(children: Children, position: number): number {
  const type = children[position]?.component_type;
  if (type === GROUP_INFO_COMPONENT || type === "group-info") return -1;
  return position - getHeaderOffset(children, [], position).headersAbove;
}
