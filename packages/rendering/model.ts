import type { CellStyles, ConfigurationValues, UIComponentRecord } from "@sunvale/config/formats";
import type { Navigator } from "@sunvale/foundation/navigation/model";
import type { Feed, FeedEntry, OrvoPipesData } from "@sunvale/foundation/pipes/model";
import type { ThemeValues } from "@sunvale/foundation/theme/themeContext";
import type { ComponentType, RefObject } from "react";
import type { ViewStyle } from "react-native";

// Focus

export type Direction = "up" | "down" | "left" | "right";

/** The focused element of a screen. */
export interface RiverFocusData {
  groupId?: string;
  itemId?: string;
  contentOffsetY?: number;
  componentId?: string;
  itemIndex?: number;
}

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

/** The element that the focus manager works with: it is mounted, and its properties are read when a key arrives. */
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
  /** The scope around the element. */
  readonly scope?: FocusScope | null;
  /** The way to the elements inside; undefined for an element that keeps the focus itself. */
  getEntrance?(): FocusEntrance | undefined;
  /** Whether the element only holds others, none of which can take the focus yet. */
  isVacant?(): boolean;
}

export interface FocusEntrance {
  /** The elements that may take the focus, the preferred one first. */
  getCandidates(): readonly FocusElement[];
  initialFocusDirection?: Direction;
}

/** The focused item of a list, described so that it can be found again when the list is drawn anew. */
export interface FocusStep {
  listId: string;
  index: number;
  itemId: unknown;
  place: TrackPlace | undefined;
}

/** How far a list has moved, and the lengths of its lines as far as they were measured. */
export interface TrackPlace {
  /** Unset when the item to return to has another index now: the list then scrolls to it. */
  offset?: number;
  sizes: readonly number[];
}

/** An element with others inside it, or a list of elements. */
export interface FocusScope {
  readonly parent: FocusScope | null;
  readonly element?: FocusElement;
  readonly groupId?: string;
  /** The item of the list that had the focus last. */
  getStep?(): FocusStep | undefined;
  /** The remaining items after one has been removed, the nearest first. */
  getSurvivors?(): readonly FocusElement[];
  /**
   * Whether the list should start on this item, which has just become able to take the focus. False once the viewer
   * has moved the focus.
   */
  startsWith?(element: FocusElement): boolean;
  /** Lets a list inside take the focus whenever the element gets it. */
  addEntrance?(entrance: FocusEntrance): () => void;
}

/** A reference is read when the focus moves, because its element may be drawn later. */
export type FocusTarget = FocusElement | RefObject<FocusElement | null>;

// Cells

export type CellState = "default" | "focused" | "selected" | "focused_selected";

export interface CellRendererProps {
  item: FeedEntry;
  state: CellState;
  focused?: boolean;
  /** The cell's size and place among its neighbours. */
  style?: ViewStyle;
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
  /** What plugins have stored in `riverFocusManager` for the screen; on Apple TV only. */
  focusableRiverData?: RiverFocusData | null;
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
  /** Whether the group around a component has any entries; only groups on phones set it. */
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
  /** Called once all components have loaded or failed, on phones only. */
  onLoaded?: () => void;
}

/** A cell-builder plugin's module: makes the renderer of a component's cells. */
export type MasterCell = (options: {
  component: UIComponentRecord;
  styles: ConfigurationValues;
  cellStyles: CellStyles;
  isRTL: boolean;
  /**
   * The app passes it, because it runs a builder only for a new renderer, where no hook may be called. Plugins leave
   * it out.
   */
  theme?: ThemeValues;
}) => CellRenderer;
