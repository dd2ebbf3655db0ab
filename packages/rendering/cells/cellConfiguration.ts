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
  /** What a cell finds the element by while it builds its tree. */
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
  /** The place among its siblings. */
  key: number;
}
