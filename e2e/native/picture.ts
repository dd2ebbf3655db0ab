import { isScroller, isText, textOf } from "./layout";
import type { ViewNode } from "./model";
import type { Views } from "./views";

/** Colours arrive as one signed number: transparency, red, green, blue. */
function colourOf(value: unknown): string {
  const part = (shift: number) => (Number(value) >> shift) & 255;
  return `rgb(${part(16)} ${part(8)} ${part(0)} / ${part(24) / 255})`;
}

const addressOf = ({ source, src }: ViewNode["props"]): string | undefined => {
  const [picture] = [source ?? src].flat();
  return Object(picture).uri;
};

/** Which view is on top: for eyes, the one that draws something there; for a finger, one that takes touches. */
const TOP = `
  div, .touched [data-touches="box-none"], .touched [data-touches="none"], .touched [data-touches="none"] div {
    pointer-events: none;
  }
  [data-drawn="true"], .touched div { pointer-events: auto; }`;

/** Invisible signs for texts of two reading directions. */
const MARKS = /[\u200e\u200f\u202a-\u202e\u2066-\u2069]/g;

/**
 * The screen as a page, each view under its tag where the toolkit's engine puts it. As on a device, only a view
 * with a number for its `zIndex` is a layer of its own.
 */
export function pictureOf(views: Views): string {
  const draw = (node: ViewNode): string => {
    const { props } = node;
    const { width, height, parent } = views.frameOf(node);
    const { x, y } = views.placeOf(node);
    const outer = parent ? views.placeOf(parent) : { x: 0, y: 0 };
    const picture = addressOf(props);
    const isClipped = props.overflow === "hidden" || isScroller(node) || isText(node);
    const styles = {
      position: "absolute",
      left: `${x - outer.x}px`,
      top: `${y - outer.y}px`,
      width: `${width}px`,
      height: `${height}px`,
      opacity: props.opacity ?? 1,
      // Elements that are not seen would still lie over others.
      ...(props.opacity === 0 && { visibility: "hidden" }),
      "background-color": colourOf(props.backgroundColor ?? 0),
      "border-radius": `${props.borderRadius ?? 0}px`,
      "z-index": props.zIndex ?? "auto",
      overflow: isClipped ? "hidden" : "visible",
      ...(picture && { background: `url("${picture}") center / cover` }),
      ...(isText(node) && {
        color: colourOf(props.color ?? -16777216),
        font: `${props.fontSize ?? 14}px/${props.lineHeight ? `${props.lineHeight}px` : 1.2} sans-serif`,
      }),
    };
    const style = Object.entries(styles).map(([key, value]) => `${key}:${value}`);
    const content = isText(node)
      ? textOf(node).replace(MARKS, "").replaceAll("&", "&amp;").replaceAll("<", "&lt;")
      : node.children.map(draw).join("");
    const isDrawn =
      isText(node) || Boolean(picture) || Number(props.backgroundColor) >>> 24 === 255;
    return `<div data-tag="${node.tag}" data-drawn="${isDrawn}" data-touches="${props.pointerEvents}" style='${style.join(";")}'>${content}</div>`;
  };
  return `<style>${TOP}</style><body style="margin:0;background:#000">${views.roots.map(draw).join("")}</body>`;
}
