import type { CellElementSpec, StyleRecord } from "./cellConfiguration";

/** The same cell with fewer views, since each view of each cell costs the page time at every key. */
export function leanTree(tree: CellElementSpec): CellElementSpec {
  if (tree.type !== "View" || !Array.isArray(tree.elements)) return tree;
  const elements = tree.elements.map(leanTree).filter((part) => !isInvisible(part));
  const isAlone = elements.length === 1;
  return {
    ...tree,
    elements: isColumn(tree)
      ? elements.flatMap((part) => (isWrapper(part, isAlone) ? (part.elements ?? []) : part))
      : elements,
  };
}

const PLACE = ["position", "top", "right", "bottom", "left", "flex", "boxSizing"];

/** A border that lies over the cell, but has no width in this cell style. */
const isInvisible = (part: CellElementSpec) =>
  isPlainView(part) && !part.elements?.length && isPlaced(part) && showsNothing(part, PLACE);

/**
 * A view that can be left out, because its children have the same places in the column around it. A child that grows
 * must be the only one there.
 */
const isWrapper = (part: CellElementSpec, isAlone: boolean) =>
  isPlainView(part) &&
  isColumn(part) &&
  !part.elements?.some(isPlaced) &&
  showsNothing(part, isAlone ? ["flexDirection", "flex"] : ["flexDirection"]);

const isPlainView = ({ type, data, additionalProps }: CellElementSpec) =>
  type === "View" && !data && !additionalProps;

const isPlaced = ({ style }: CellElementSpec) => style?.position === "absolute";

const isColumn = ({ style: { flexDirection = "column", alignItems } = {} }: CellElementSpec) =>
  flexDirection === "column" && alignItems === undefined;

const showsNothing = ({ style = {} }: CellElementSpec, allowed: readonly string[]) =>
  Object.keys(style).every((key) => allowed.includes(key) || isIdle(key, style));

/** The colours and corners of a border have no effect without its width. */
const isIdle = (key: string, style: StyleRecord) =>
  /^border\w*(Color|Radius)$/.test(key) || (/^border\w*Width$/.test(key) && !Number(style[key]));
