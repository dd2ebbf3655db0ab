import type { CellElementSpec } from "./cellConfiguration";

/**
 * The toolkit makes the page keep a layer for each view. A screen has thousands of views, and the page checks all
 * layers at each touch.
 */
export const WITHOUT_LAYER: object = { position: "static", zIndex: "auto" };

const LAYER_STYLES = ["position", "zIndex", "opacity", "transform", "filter"];

/** Whether a part keeps its place in the normal layout; elements of other types may position themselves. */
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

/** A part that follows a layer needs one too, otherwise the layer would cover it. */
function flattenAll(parts: CellElementSpec[]): Layered[] {
  let isCovering = false;
  return parts.map((part) => {
    const flat = flatten(part, isCovering);
    isCovering ||= flat.hasLayer;
    return flat;
  });
}

/**
 * The same cell with fewer layers: only parts that hold positioned parts, or follow a part with a layer, keep theirs.
 */
export const withFewLayers = (parts: CellElementSpec[]): CellElementSpec[] =>
  flattenAll(parts).map(({ part }) => part);
