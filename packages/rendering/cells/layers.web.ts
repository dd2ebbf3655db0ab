import type { CellElementSpec } from "./cellConfiguration";

/**
 * The toolkit has a page keep a layer for each view. A screen has thousands, and the page goes through all of them
 * for each touch.
 */
export const WITHOUT_LAYER: object = { position: "static", zIndex: "auto" };

const LAYER_STYLES = ["position", "zIndex", "opacity", "transform", "filter"];

/** Whether a part stands among the others as they come; other types may place themselves. */
const isFlowing = ({ type, style = {}, data }: CellElementSpec) =>
  ["View", "Text", "Image"].includes(type) &&
  !LAYER_STYLES.some((key) => style[key] !== undefined) &&
  !data?.some(({ propName }) => propName === "style");

interface Layered {
  part: CellElementSpec;
  hasLayer: boolean;
}

function flatten(part: CellElementSpec, isCovering: boolean): Layered {
  const { type, style, elements } = part;
  if (type !== "View" && type !== "Text") return { part, hasLayer: !isFlowing(part) };
  const inner = flattenAll(elements ?? []);
  const hasLayer = isCovering || ![part, ...(elements ?? [])].every(isFlowing);
  return {
    part: {
      ...part,
      style: hasLayer ? style : { ...style, ...WITHOUT_LAYER },
      ...(elements && { elements: inner.map((each) => each.part) }),
    },
    hasLayer: hasLayer || inner.some((each) => each.hasLayer),
  };
}

/** What comes after a layer needs one too: else that would cover it. */
function flattenAll(parts: CellElementSpec[]): Layered[] {
  let isCovering = false;
  return parts.map((part) => {
    const flat = flatten(part, isCovering);
    isCovering ||= flat.hasLayer;
    return flat;
  });
}

/** The same cell with layers only for parts that others are placed in, or that may cover one with a layer. */
export const withFewLayers = (parts: CellElementSpec[]): CellElementSpec[] =>
  flattenAll(parts).map(({ part }) => part);
