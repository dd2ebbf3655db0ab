export interface Emblem {
  width: number;
  height: number;
  /** Small ones travel inside the configuration, so that they are there before the network is. */
  inline?: true;
  draw: (brush: OffscreenCanvasRenderingContext2D, width: number, height: number) => void;
}
