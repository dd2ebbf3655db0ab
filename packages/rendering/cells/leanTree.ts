import type { CellElementSpec, StyleRecord } from "./cellConfiguration";

/** The same cell with fewer views: each one costs the page, for every cell of a screen and at every key. */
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

/** An edge that has no width in this cell style, laid over the cell. */
const isInvisible = (part: CellElementSpec) =>
  isPlainView(part) && !part.elements?.length && isPlaced(part) && showsNothing(part, PLACE);

/** Its children stand in the column around it just as they stand inside it; one that grows must be alone there. */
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

/** Colours and corners of a border need its width. */
const isIdle = (key: string, style: StyleRecord) =>
  /^border\w*(Color|Radius)$/.test(key) || (/^border\w*Width$/.test(key) && !Number(style[key]));
