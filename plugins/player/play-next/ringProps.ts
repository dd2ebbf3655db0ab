export interface ProgressRingProps {
  size: number;
  strokeWidth: number;
  color: string;
  trackColor: string;
  /** How much of the ring is filled, clockwise from the top. */
  percent: number;
  /** Milliseconds in which the ring fills up from there by itself. */
  fillIn?: number;
}
