export interface Emblem {
  width: number;
  height: number;
  /** Small ones travel inside the configuration, so that they are there before the network is. */
  inline?: true;
  /** What a native app brings along, pages have from their host. */
  packaged?: true;
  draw: (brush: OffscreenCanvasRenderingContext2D, width: number, height: number) => void;
}
