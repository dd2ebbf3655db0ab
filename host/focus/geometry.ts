export type Arrow = "up" | "down" | "left" | "right";

export type Box = Pick<DOMRect, "top" | "right" | "bottom" | "left">;

const isEmpty = ({ top, right, bottom, left }: Box) => right <= left || bottom <= top;

/** The smallest box around all others, or undefined when none of them has a size. */
export function joinBoxes(boxes: readonly Box[]): Box | undefined {
  const seen = boxes.filter((box) => !isEmpty(box));
  if (seen.length === 0) return undefined;
  return {
    top: Math.min(...seen.map(({ top }) => top)),
    right: Math.max(...seen.map(({ right }) => right)),
    bottom: Math.max(...seen.map(({ bottom }) => bottom)),
    left: Math.min(...seen.map(({ left }) => left)),
  };
}

/** A box as seen along an arrow's direction: where it starts and ends, and how far it extends to the sides. */
function along(arrow: Arrow, { top, right, bottom, left }: Box) {
  switch (arrow) {
    case "down":
      return { start: top, end: bottom, from: left, to: right };
    case "up":
      return { start: -bottom, end: -top, from: left, to: right };
    case "right":
      return { start: left, end: right, from: top, to: bottom };
    case "left":
      return { start: -right, end: -left, from: top, to: bottom };
  }
}

/** Whether an arrow that is as wide as the box it starts from would hit the other one. */
export function isInWay(arrow: Arrow, start: Box, other: Box): boolean {
  const [here, there] = [along(arrow, start), along(arrow, other)];
  return there.from < here.to && there.to > here.from;
}

/** Distance along the arrow counts more than distance to the side: the next row comes before a nearer column. */
const WAY = 10;

/** How far a box is in the arrow's direction, or undefined when it does not lie ahead. */
export function distanceTo(arrow: Arrow, start: Box, other: Box): number | undefined {
  const [here, there] = [along(arrow, start), along(arrow, other)];
  const middle = (here.start + here.end) / 2;
  if (there.start < middle || there.end <= here.end) return undefined;
  const aside = Math.max(0, there.from - here.to, here.from - there.to);
  const offset = Math.abs(there.from + there.to - here.from - here.to) / 2;
  return WAY * Math.max(0, there.start - here.end) + aside + offset / WAY;
}
