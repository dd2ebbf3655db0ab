export interface ProgressRingProps {
  size: number;
  strokeWidth: number;
  color: string;
  trackColor: string;
  /** The filled part of the ring, clockwise from the top. */
  percent: number;
  /** Milliseconds of an animation that fills the rest of the ring. */
  fillIn?: number;
}
