import Yoga, {
  Direction,
  Display,
  Edge,
  Gutter,
  type Node as LayoutNode,
  MeasureMode,
  Overflow,
  PositionType,
  Wrap,
} from "yoga-layout";
import type { Frame, Screen, ViewNode } from "./model";

type Length = number | "auto" | `${number}%`;

const NUMBERS = ["Flex", "FlexGrow", "FlexShrink", "AspectRatio"] as const;
const LENGTHS = ["Width", "Height", "FlexBasis"] as const;
const LIMITS = ["MinWidth", "MinHeight", "MaxWidth", "MaxHeight"] as const;
const GAPS = { gap: Gutter.All, rowGap: Gutter.Row, columnGap: Gutter.Column };
/** The edges by their names in styles such as "marginLeft". "Left" means the side where reading starts. */
const EDGES = {
  "": Edge.All,
  Horizontal: Edge.Horizontal,
  Vertical: Edge.Vertical,
  Left: Edge.Start,
  Start: Edge.Start,
  Right: Edge.End,
  End: Edge.End,
  Top: Edge.Top,
  Bottom: Edge.Bottom,
};

const numberOf = (value: unknown) => (typeof value === "number" ? value : undefined);
const isShare = (value: unknown): value is `${number}%` =>
  typeof value === "string" && value.endsWith("%");
const limitOf = (value: unknown) => (isShare(value) ? value : numberOf(value));
const lengthOf = (value: unknown): Length | undefined =>
  value === "auto" ? value : limitOf(value);

/** The layout engine's constant for a style value such as "space-between". */
function wordOf(group: string, value: unknown, usual: string): number {
  const word = typeof value === "string" ? value : usual;
  return Reflect.get(Yoga, `${group}_${word.toUpperCase().replaceAll("-", "_")}`);
}

/** Passes a view's layout styles to the engine. */
function applyStyle(node: LayoutNode, props: ViewNode["props"]): void {
  const read = (name: string) => props[name.charAt(0).toLowerCase() + name.slice(1)];
  for (const name of NUMBERS) node[`set${name}`](numberOf(read(name)));
  for (const name of LENGTHS) node[`set${name}`](lengthOf(read(name)));
  for (const name of LIMITS) node[`set${name}`](limitOf(read(name)));
  node.setFlexDirection(wordOf("FLEX_DIRECTION", props.flexDirection, "column"));
  node.setJustifyContent(wordOf("JUSTIFY", props.justifyContent, "flex-start"));
  node.setAlignItems(wordOf("ALIGN", props.alignItems, "stretch"));
  node.setAlignSelf(wordOf("ALIGN", props.alignSelf, "auto"));
  node.setAlignContent(wordOf("ALIGN", props.alignContent, "flex-start"));
  if (props.flexWrap === "wrap") node.setFlexWrap(Wrap.Wrap);
  if (props.position === "absolute") node.setPositionType(PositionType.Absolute);
  if (props.display === "none") node.setDisplay(Display.None);
  for (const [suffix, edge] of Object.entries(EDGES)) {
    const margin = lengthOf(props[`margin${suffix}`]);
    if (margin !== undefined) node.setMargin(edge, margin);
    const padding = limitOf(props[`padding${suffix}`]);
    if (padding !== undefined) node.setPadding(edge, padding);
    const border = numberOf(props[`border${suffix}Width`]);
    if (border !== undefined) node.setBorder(edge, border);
    const inset = suffix && limitOf(props[suffix.toLowerCase()]);
    if (inset !== "" && inset !== undefined) node.setPosition(edge, inset);
  }
  for (const [name, gutter] of Object.entries(GAPS)) {
    const gap = numberOf(props[name]);
    if (gap !== undefined) node.setGap(gutter, gap);
  }
}

export const isScrollView = ({ name }: ViewNode) => name.endsWith("ScrollView");

/** Lays out its content by the content's own length. */
const isScroller = (node: ViewNode) =>
  node.props.overflow ? node.props.overflow === "scroll" : isScrollView(node);

/** Hides whatever reaches beyond the view. */
export const isClipping = (node: ViewNode) => node.props.overflow === "hidden" || isScroller(node);

export const isText = ({ name }: ViewNode) => name === "RCTText";

/** All texts in a view, joined. */
export const textOf = (node: ViewNode): string =>
  node.name === "RCTRawText" ? String(node.props.text ?? "") : node.children.map(textOf).join("");

/** Estimates a text's size without a font: letters are a bit more than half as wide as high. */
function measureText(node: ViewNode) {
  const size = numberOf(node.props.fontSize) ?? 14;
  const lineHeight = numberOf(node.props.lineHeight) ?? size * 1.2;
  const length = textOf(node).length * size * 0.6;
  const most = numberOf(node.props.numberOfLines) || Number.POSITIVE_INFINITY;
  return (width: number, mode: MeasureMode) => {
    const room = Math.max(mode === MeasureMode.Undefined ? length : width, 1);
    const lines = Math.min(Math.max(Math.ceil(length / room), 1), most);
    return {
      width: mode === MeasureMode.Exactly ? width : Math.min(length, room),
      height: lines * lineHeight,
    };
  };
}

function build(node: ViewNode): LayoutNode {
  const built = Yoga.Node.create();
  applyStyle(built, node.props);
  if (isScroller(node)) built.setOverflow(Overflow.Scroll);
  if (isText(node)) built.setMeasureFunc(measureText(node));
  else for (const [index, child] of node.children.entries()) built.insertChild(build(child), index);
  return built;
}

/** Computes the frame of each view, by its tag, with React Native's own layout engine. */
export function layOut(roots: ViewNode[], { width, height, isRTL }: Screen): Map<number, Frame> {
  const root = Yoga.Node.create();
  root.setWidth(width);
  root.setHeight(height);
  for (const [index, child] of roots.entries()) root.insertChild(build(child), index);
  root.calculateLayout(width, height, isRTL ? Direction.RTL : Direction.LTR);
  const frames = new Map<number, Frame>();
  const read = (node: ViewNode, laidOut: LayoutNode, parent?: ViewNode) => {
    const frame: Frame = { ...laidOut.getComputedLayout(), parent };
    // In right-to-left languages a long row starts left of its scroll view. Devices move it back, and scroll to its
    // end.
    if (node.name.endsWith("ScrollContentView")) frame.left = Math.max(frame.left, 0);
    frames.set(node.tag, frame);
    if (isText(node)) return;
    for (const [index, child] of node.children.entries())
      read(child, laidOut.getChild(index), node);
  };
  for (const [index, child] of roots.entries()) read(child, root.getChild(index));
  root.freeRecursive();
  return frames;
}
