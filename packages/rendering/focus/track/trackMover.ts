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
  /** Known sizes need no measuring. */
  itemLength?: number;
  gap: number;
  /** Called once for each length of the content, when its end comes within so many visible lengths. */
  onEndReached?: (info: { distanceFromEnd: number }) => void;
  onEndReachedThreshold?: number;
  onScrollToIndexFailed?: () => void;
}

/** Where the lines of a track stand, and how far the track has moved. */
export class TrackMover {
  private frame: View | null = null;
  private sliding: SlidingHandle | null = null;
  private readonly lines: (View | null)[] = [];
  private readonly lineRefs: ((view: View | null) => void)[] = [];
  private readonly sizes: number[] = [];
  private offset = 0;
  private hasMoved = false;
  private measured: Lengths | undefined;
  /** The length of the content whose end has been told. */
  private toldEnd: number | undefined;
  /** The line with the focus, here or in a track inside, and its distance from the top of the content. */
  private held: { view: View; top?: number } | null = null;

  constructor(
    public shape: TrackShape,
    private readonly outer: TrackMover | null,
    /** Where the viewer left the track before they opened another screen. */
    private readonly leftAt?: TrackPlace,
  ) {
    if (leftAt) this.sizes.push(...leftAt.sizes);
  }

  readonly getPlace = (): TrackPlace => {
    this.measureLines();
    return { offset: this.offset, sizes: [...this.sizes] };
  };

  /** Whether the track stands where the viewer left it: there it stays until they press an arrow. */
  readonly comeBack = (): boolean => {
    if (!this.leftAt || !focusTrails.isComingBack()) return false;
    if (!this.held) this.moveTo(this.leftAt.offset, false);
    return true;
  };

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
    // What never moved is at its start, and need not be measured to stay there.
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

  /** What loads late above the line with the focus must not push it away. */
  readonly keepPlace = () => {
    const { held } = this;
    if (!held) this.comeBack();
    const previous = held?.top;
    this.measureHeld();
    if (!held?.top || previous === undefined || !this.hasMoved) return;
    const growth = held.top - previous;
    if (Math.abs(growth) >= 1) this.moveTo(this.offset + growth, false);
    // Parts of a pixel add up.
    else held.top = previous;
  };

  /** Takes note of the line with the focus; the outermost track keeps it in its place. */
  holdLine(line: number) {
    const view = this.lines[line];
    if (view && !this.shape.horizontal) this.hold(view);
  }

  private hold(view: View) {
    if (this.outer) {
      this.outer.hold(view);
      return;
    }
    // Before this line was drawn, the content may have been too short to stand where it was left.
    this.comeBack();
    this.held = { view };
    // Measured right now, the page would have to lay itself out before it can answer the key.
    setTimeout(this.measureHeld);
  }

  private readonly measureHeld = () => {
    const content = this.sliding?.view;
    if (this.held && content) this.held.top = distance(content, this.held.view);
  };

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

  /** Lines that are taken off the page leave their room behind. */
  measureLines() {
    if (this.shape.itemLength !== undefined) return;
    for (const [line, view] of this.lines.entries()) if (view) this.sizes[line] = this.sizeOf(view);
  }

  /** The room of lines that are not drawn. */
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

  /** Reads sizes before it moves anything: the page would lay itself out again for each one read later. */
  private moveTo(offset: number, animated: boolean, lengths = this.lengths()) {
    const previous = this.offset;
    this.offset = clampOffset(offset, lengths);
    const glides = animated && !focusTrails.isComingBack();
    if (this.offset !== previous || this.hasMoved) this.sliding?.slideTo(this.offset, glides);
    this.hasMoved = true;
    this.tellEnd(lengths, previous);
  }

  /** Items of known size take the same room for as long as the track is not drawn again. */
  private lengths(): Lengths {
    const { frame, sliding, measured } = this;
    if (measured && this.shape.itemLength !== undefined) return measured;
    this.measured = {
      visible: frame ? this.sizeOf(frame) : 0,
      content: sliding?.view ? this.sizeOf(sliding.view) : 0,
    };
    return this.measured;
  }

  /** After each drawing. */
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

/** A page may show the whole app scaled; the distance does not count that. */
function distance(content: View, view: View): number {
  const outer = content.getBoundingClientRect();
  const scale = outer.height / content.offsetHeight || 1;
  return (view.getBoundingClientRect().top - outer.top) / scale;
}

export const TrackContext = createContext<TrackMover | null>(null);
