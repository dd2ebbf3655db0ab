import type { CellStyles, ConfigurationValues, UIComponentRecord } from "@sunvale/config/formats";
import type { Navigator } from "@sunvale/foundation/navigation/model";
import type { Feed, FeedEntry, OrvoPipesData } from "@sunvale/foundation/pipes/model";
import type { ThemeValues } from "@sunvale/foundation/theme/themeContext";
import type { ComponentType, RefObject } from "react";

// Focus

export type Direction = "up" | "down" | "left" | "right";

export interface FocusOptions {
  /** Set when an arrow key moved the focus. */
  direction?: Direction;
  /** Set when a component takes its initial focus. */
  initialFocusDirection?: Direction;
}

export interface FocusNeighbours {
  nextFocusUp?: FocusTarget | null;
  nextFocusDown?: FocusTarget | null;
  nextFocusLeft?: FocusTarget | null;
  nextFocusRight?: FocusTarget | null;
}

/** What the focus manager holds: the mounted element, whose properties are read when a key arrives. */
export interface FocusElement {
  readonly props: FocusNeighbours & {
    id: string;
    disableFocus?: boolean;
    blockFocus?: boolean;
    disabled?: boolean;
  };
  onPress(element: FocusElement): void;
  onPressIn(element: FocusElement): void;
  onPressOut(element: FocusElement): void;
  onLongPress(element: FocusElement): void;
  onFocus(element: FocusElement, options?: FocusOptions): void;
  onBlur(element: FocusElement, options?: FocusOptions): void;
  /** What the element lies in. */
  readonly scope?: FocusScope | null;
  /** Where the focus goes inside the element; nothing for one that keeps the focus itself. */
  getEntrance?(): FocusEntrance | undefined;
  /** Whether it is only there to hold others, and none of them can take the focus yet. */
  isVacant?(): boolean;
}

export interface FocusEntrance {
  /** Those that may take the focus, the preferred one first. */
  getCandidates(): readonly FocusElement[];
  initialFocusDirection?: Direction;
}

/** An item of a list, as it is found again when the list is drawn anew. */
export interface FocusStep {
  listId: string;
  index: number;
  itemId: unknown;
  place: TrackPlace | undefined;
}

/** How far a list has moved, and how long its lines are as far as that was measured. */
export interface TrackPlace {
  offset: number;
  sizes: readonly number[];
}

/** An element with others inside it, or a list of elements. */
export interface FocusScope {
  readonly parent: FocusScope | null;
  readonly element?: FocusElement;
  readonly groupId?: string;
  /** The item of a list that had the focus last. */
  getStep?(): FocusStep | undefined;
  /** Those that are left when one of a list has gone, the nearest first. */
  getSurvivors?(): readonly FocusElement[];
  /** Whether an item that can have the focus at last is the one to start with, for a viewer who has not moved yet. */
  startsWith?(element: FocusElement): boolean;
  /** A list inside offers to take the focus whenever the element gets it. */
  addEntrance?(entrance: FocusEntrance): () => void;
}

/** A reference is followed when the focus moves, not before: what it names may be drawn later. */
export type FocusTarget = FocusElement | RefObject<FocusElement | null>;

// Cells

export type CellState = "default" | "focused" | "selected" | "focused_selected";

export interface CellRendererProps {
  item: FeedEntry;
  state: CellState;
  focused?: boolean;
  [name: string]: unknown;
}

/** Draws one entry in a state. */
export type CellRenderer = ComponentType<CellRendererProps> & {
  hasFocusableInside(entry: FeedEntry): boolean;
};

// UI components

export interface UIComponentProps {
  component: UIComponentRecord;
  componentIndex: number;
  componentPositionIndex?: number;
  id?: string | number;
  riverId?: string;
  screenId?: string;
  groupId?: string;
  feedUrl?: string | null;
  CellRenderer?: CellRenderer | null;
  focused?: boolean;
  parentFocus?: FocusNeighbours;
  scrollRiverByOffset?: (
    offset: number,
    keep?: boolean,
    componentId?: string,
    innerIndex?: number,
  ) => void;
  onLoadFinished?: (index?: number) => void;
  onLoadFailed?: (failure: { error: unknown; index: number }) => void;
  isReadyToRender?: (componentIndex: number) => boolean;
  setIsFocusable?: (isFocusable: boolean) => void;
  getStaticComponentFeed?: GetStaticComponentFeed;
  isScreenWrappedInContainer?: boolean;
  inGroup?: boolean;
  /** Whether the group around a component has any entries; only a phone's group tells. */
  groupHasData?: boolean;
  groupElementInnerOffset?: number;
  navigator?: Navigator;
  orvoPipesData?: OrvoPipesData;
  reloadData?: (silent?: unknown, callback?: () => void) => void;
  loadNextData?: () => void;
}

export type GetStaticComponentFeed = (request: {
  index: number;
  component: UIComponentRecord;
}) => Promise<Feed>;

export interface ComponentsMapProps {
  riverId: string;
  riverComponents: UIComponentRecord[];
  feed?: Feed | null;
  groupId?: string;
  focused?: boolean;
  parentFocus?: FocusNeighbours;
  isScreenWrappedInContainer?: boolean;
  getStaticComponentFeed?: GetStaticComponentFeed;
  scrollViewExtraProps?: Record<string, unknown>;
  extraAnchorPointYOffset?: number;
  extraOffset?: number;
  pullToRefreshPipesV1RefreshingStateUpdater?: (refreshing: boolean) => void;
  refreshingPipesV1?: boolean;
}

/** A cell-builder plugin's module: makes the renderer of a component's cells. */
export type MasterCell = (options: {
  component: UIComponentRecord;
  styles: ConfigurationValues;
  cellStyles: CellStyles;
  isRTL: boolean;
  /** Handed in, since a builder runs only when its renderer is not known yet, and may call no hook. */
  theme: ThemeValues;
}) => CellRenderer;
