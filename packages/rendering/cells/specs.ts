/*
 * Short builders for specs, so that a cell's tree can be written as nested calls. They come from
 * one function that fixes the type first. Properties and data enter the record only when given,
 * because leanTree takes a view for a plain one only if it has neither.
 */
import type { CellDataBinding, CellElementSpec, StyleRecord } from "./cellConfiguration";

type Children = (CellElementSpec | null | undefined)[];

interface Details {
  props?: Record<string, unknown>;
  data?: CellDataBinding[];
}

/**
 * Drops only null and undefined; other empty values such as 0 or false stay.
 */
export const compact = <Item>(items: readonly (Item | null | undefined)[]): Item[] =>
  items.filter((item): item is Item => item !== null && item !== undefined);

const element =
  (type: string) =>
  (
    style: StyleRecord,
    { props, data }: Details = {},
    children: Children = [],
  ): CellElementSpec => ({
    type,
    style,
    ...(props && { additionalProps: props }),
    ...(data && { data }),
    elements: compact(children),
  });

const asView = element("View");

/** A view with these children; children that are switched off are left out. */
export const view = (style: StyleRecord, ...children: Children) =>
  asView(style, undefined, children);
export const image = element("Image");
export const text = element("Text");
export const focusableContainer = element("FocusableContainerView");
export const focusableView = element("FocusableView");
export const button = element("Button");
export const progressBar = element("ProgressBar");

/**
 * One function for all bindings, since functions are equal only by identity, and parts are shared
 * between states only if they compare as equal.
 */
const itself = (entry: unknown) => entry;

/** Passes the entry itself to an element. */
export const entryAs = (propName: string): CellDataBinding => ({ propName, func: itself });
