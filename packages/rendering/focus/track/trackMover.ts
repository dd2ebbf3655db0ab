import { createContext } from "react";
import { Dimensions, type View } from "react-native";
import type { TrackPlace } from "../../model";
import { focusTrails } from "../focusTrails";
import { hasPointerFocus } from "../pointer";
import {
  clampOffset,
  type Extent,
  findOffset,
  type Lengths,
  type ScrollTarget,
} from "./scrollTarget";
import type { SlidingHandle } from "./sliding";

export interface TrackShape {
  horizontal: boolean;
  isRTL: boolean;
  columns: number;
  /** The length of each item, if it is known; such items are not measured. */
  itemLength?: number;
  gap: number;
  /** Called once for each length of the content, when the end is nearer than the threshold, in visible lengths. */
  onEndReached?: (info: { distanceFromEnd: number }) => void;
  onEndReachedThreshold?: number;
  onScrollToIndexFailed?: () => void;
}

/** Knows the positions of a track's lines, and moves the track. */
export class TrackMover {
  private frame: View | null = null;
  private sliding: SlidingHandle | null = null;
  private readonly lines: (View | null)[] = [];
  private readonly lineRefs: ((view: View | null) => void)[] = [];
  private readonly sizes: number[] = [];
  private offset = 0;
  private hasMoved = false;
  private measured: Lengths | undefined;
  /** The length of the content for which `onEndReached` has been called. */
  private toldEnd: number | undefined;
  /** The focused line, in this track or in one inside it, and its distance from the top of the content. */
  private held: { view: View; top?: number } | null = null;

  constructor(
    public shape: TrackShape,
    private readonly outer: TrackMover | null,
    /** The track's place when the viewer opened another screen. */
    private leftAt?: TrackPlace,
    /** The line to which the viewer returns. */
    private readonly leftLine = 0,
  ) {
    if (leftAt) this.sizes.push(...leftAt.sizes);
  }

  readonly getPlace = (): TrackPlace => {
    // Devices report new sizes late, and the offset has to belong to the sizes.
    if (this.held) this.keepPlace();
    this.measureLines();
    return { offset: this.offset, sizes: [...this.sizes] };
  };

  /**
   * Puts the track where the viewer left it. Returns whether it has to stay there, which is until they press an arrow
   * key.
   */
  readonly comeBack = (): boolean => {
    if (this.leftAt?.offset === undefined || !focusTrails.isComingBack()) return false;
    if (!this.held) this.moveTo(this.leftAt.offset + this.growthAbove(this.leftAt), false);
    return true;
  };

  /** How much higher the lines above are now. They may not have loaded yet, or have other content. */
  private growthAbove({ sizes }: TrackPlace): number {
    return this.lines.slice(0, this.leftLine).reduce((sum, view, line) => {
      return view ? sum + this.sizeOf(view) - (sizes[line] ?? 0) : sum;
    }, 0);
  }

  readonly setFrame = (frame: View | null) => {
    this.frame = frame;
  };

  readonly setSliding = (sliding: SlidingHandle | null) => {
    this.sliding = sliding;
  };

  lineRef(line: number) {
    this.lineRefs[line] ??= (view) => {
      this.lines[line] = view;
    };
    return this.lineRefs[line];
  }

  readonly scrollToOffset = ({
    offset,
    animated = true,
  }: {
    offset: number;
    animated?: boolean;
  }) => {
    if (this.comeBack()) return;
    this.held = null;
    // A track that never moved is at its start, so it need not be measured to stay there.
    if (offset > 0 || this.hasMoved) this.moveTo(offset, animated);
  };

  readonly scrollToIndex = ({ index, animated = true, ...place }: ScrollTarget) => {
    if (this.comeBack() || (animated && hasPointerFocus())) return;
    const extent = this.extentOf(Math.floor(index / this.shape.columns));
    if (extent && Number.isFinite(place.viewOffset ?? 0)) {
      const lengths = this.lengths();
      this.moveTo(findOffset(place, extent, lengths), animated, lengths);
    } else this.shape.onScrollToIndexFailed?.();
  };

  /** Content that loads late above the focused line must not push that line away. */
  readonly keepPlace = () => {
    const { held } = this;
    if (!held) this.comeBack();
    const previous = held?.top;
    this.measureHeld();
    if (held?.top === undefined || previous === undefined || !this.hasMoved) return;
    const growth = held.top - previous;
    if (Math.abs(growth) >= 1) this.moveTo(this.offset + growth, false);
    // Keeps the old value, so that fractions of a pixel add up.
    else held.top = previous;
  };

  /** Notes the focused line; the outermost track keeps it in its place. */
  holdLine(line: number) {
    const view = this.lines[line];
    if (view && !this.shape.horizontal) this.hold(view);
  }

  private hold(view: View) {
    const { outer, leftAt } = this;
    if (outer) {
      // When the item to return to has another place now, the tracks around it have to scroll to it as well.
      if (leftAt && leftAt.offset === undefined) outer.leftAt = leftAt;
      outer.hold(view);
      return;
    }
    // The content may have been too short for its old place until this line was drawn.
    this.comeBack();
    this.held = { view };
    // Measured at once, like the offset that follows: what is drawn right after a key may already push the line away.
    this.measureHeld();
  }

  private measureHeld() {
    const content = this.sliding?.view;
    if (this.held && content) this.held.top = distance(content, this.held.view);
  }

  readonly tellEnd = (lengths?: Lengths, start = this.offset) => {
    const { onEndReached, onEndReachedThreshold = 2 } = this.shape;
    if (!onEndReached) return;
    const { visible, content } = lengths ?? this.lengths();
    const near = onEndReachedThreshold * visible;
    const distance = content - visible - this.offset;
    const isNear = distance <= near;
    const isTold = this.toldEnd === content;
    this.toldEnd = isNear ? content : undefined;
    if (!isNear || isTold) return;
    onEndReached({
      distanceFromEnd: Math.max(distance, Math.min(near, content - visible - start)),
    });
  };

  linesPerScreen(): number {
    const { itemLength, gap, horizontal } = this.shape;
    const { width, height } = Dimensions.get("window");
    const line = itemLength === undefined ? this.meanSize() : itemLength + gap;
    const visible = horizontal ? this.measured?.visible || width : height;
    return line > 0 ? Math.ceil(visible / line) : 1;
  }

  /**
   * Notes the lengths of the lines, so that lines which are removed from the page leave an empty space of that
   * length.
   */
  measureLines() {
    if (this.shape.itemLength !== undefined) return;
    for (const [line, view] of this.lines.entries()) if (view) this.sizes[line] = this.sizeOf(view);
  }

  /** The length of lines that are not drawn. */
  roomOf(first: number, end: number): number {
    const { itemLength, gap } = this.shape;
    const count = end - first;
    const mean = itemLength ?? this.meanSize();
    const known = this.sizes.slice(first, end).reduce((sum, size) => sum + size - mean, 0);
    return count * (mean + gap) - gap + known;
  }

  private meanSize(): number {
    const known = this.sizes.filter(Boolean);
    return known.reduce((sum, size) => sum + size, 0) / (known.length || 1);
  }

  /**
   * Reads all sizes before it moves anything, because each read after a move would make the page compute its layout
   * again.
   */
  private moveTo(offset: number, animated: boolean, lengths = this.lengths()) {
    const previous = this.offset;
    this.offset = clampOffset(offset, lengths);
    const glides = animated && !focusTrails.isComingBack();
    if (this.offset !== previous || this.hasMoved) this.sliding?.slideTo(this.offset, glides);
    this.hasMoved = true;
    this.tellEnd(lengths, previous);
  }

  /** Between two drawings, the lengths of a track with items of known length do not change. */
  private lengths(): Lengths {
    const { frame, sliding, measured } = this;
    if (measured && this.shape.itemLength !== undefined) return measured;
    this.measured = {
      visible: frame ? this.sizeOf(frame) : 0,
      content: sliding?.view ? this.sizeOf(sliding.view) : 0,
    };
    return this.measured;
  }

  /** Call it after each drawing. */
  readonly forgetLengths = () => {
    this.measured = undefined;
  };

  private sizeOf({ offsetWidth, offsetHeight }: View): number {
    return this.shape.horizontal ? offsetWidth : offsetHeight;
  }

  private extentOf(line: number): Extent | undefined {
    const { horizontal, isRTL, itemLength, gap } = this.shape;
    if (itemLength !== undefined) return { start: line * (itemLength + gap), length: itemLength };
    const view = this.lines[line];
    const content = this.sliding?.view;
    if (!view || !content) return undefined;
    const length = this.sizeOf(view);
    if (!horizontal) return { start: content.offsetTop + view.offsetTop, length };
    const start = isRTL ? content.offsetWidth - view.offsetLeft - length : view.offsetLeft;
    return { start, length };
  }
}

/** The page may show the whole app scaled, which the distance leaves out. */
function distance(content: View, view: View): number {
  const outer = content.getBoundingClientRect();
  const scale = outer.height / content.offsetHeight || 1;
  return (view.getBoundingClientRect().top - outer.top) / scale;
}

export const TrackContext = createContext<TrackMover | null>(null);
