import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import type { CellState } from "../model";

export type CellDataFunction = (entry: FeedEntry, args: unknown) => unknown;

/** Sets one property from the entry. */
export interface CellDataBinding {
  /** A function, or the name of a registered one. */
  func?: CellDataFunction | string;
  args?: unknown;
  propName: string;
}

export type StyleRecord = Record<string, unknown>;

export interface CellElementSpec {
  type: string;
  /** The name by which the cell finds the element while its view tree is built. */
  name?: string;
  style?: StyleRecord;
  additionalProps?: Record<string, unknown>;
  data?: CellDataBinding[];
  elements?: CellElementSpec[];
}

/** A cell's view tree, by the entry's type and the cell's state. */
export interface CellConfiguration {
  content_types: Record<string, { states: Partial<Record<CellState, CellElementSpec[]>> }>;
}

/** An element filled from an entry, as it is drawn. */
export interface CellElement {
  type: string;
  style?: StyleRecord;
  props: Record<string, unknown>;
  elements?: CellElement[];
  /** The position among its siblings. */
  key: number;
}
