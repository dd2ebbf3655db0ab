export interface Emblem {
  width: number;
  height: number;
  /** Embeds a small picture in the configuration, so that it needs no network. A glyph has one color. */
  inline?: "picture" | "glyph";
  /** Packaged with native apps; pages get it from their host. */
  packaged?: true;
  draw: (brush: OffscreenCanvasRenderingContext2D, width: number, height: number) => void;
}
