import { isLayer } from "./layers";
import { isClipping, isText, textOf } from "./layout";
import type { ViewNode } from "./model";
import type { Views } from "./views";

/** Converts a colour from one signed number: alpha, red, green, blue. */
export function colourOf(value: unknown): string {
  const part = (shift: number) => (Number(value) >> shift) & 255;
  return `rgba(${part(16)}, ${part(8)}, ${part(0)}, ${part(24) / 255})`;
}

const addressOf = ({ source, src }: ViewNode["props"]): string | undefined => {
  const [picture] = [source ?? src].flat();
  return Object(picture).uri;
};

/** Finds the topmost view at a point: the one that is visible there, or the one that takes touches. */
const TOP = `
  div, .touched [data-touches="box-none"], .touched [data-touches="none"], .touched [data-touches="none"] div {
    pointer-events: none;
  }
  [data-drawn="true"], .touched div { pointer-events: auto; }`;

/** Invisible characters that set the direction of mixed texts. */
const MARKS = /[\u200e\u200f\u202a-\u202e\u2066-\u2069]/g;

/**
 * Draws the screen as a web page, with each view at the place computed by React Native's engine, and with the layers
 * that a device has.
 */
export function pictureOf(views: Views): string {
  const draw = (node: ViewNode): string => {
    const { props } = node;
    const { width, height, parent } = views.frameOf(node);
    const { x, y } = views.placeOf(node);
    const outer = parent ? views.placeOf(parent) : { x: 0, y: 0 };
    const picture = addressOf(props);
    const styles = {
      position: "absolute",
      left: `${x - outer.x}px`,
      top: `${y - outer.y}px`,
      width: `${width}px`,
      height: `${height}px`,
      opacity: props.opacity ?? 1,
      // Transparent elements would otherwise still cover others.
      ...(props.opacity === 0 && { visibility: "hidden" }),
      "background-color": colourOf(props.backgroundColor ?? 0),
      "border-radius": `${props.borderRadius ?? 0}px`,
      "z-index": props.zIndex ?? "auto",
      isolation: isLayer(node) ? "isolate" : "auto",
      overflow: isClipping(node) || isText(node) ? "hidden" : "visible",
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
