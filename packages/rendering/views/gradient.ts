export interface GradientStop {
  color: string;
  /** From 0 at the top to 1 at the bottom. */
  position: number;
}

export const toGradient = (stops: GradientStop[]) =>
  `linear-gradient(to bottom, ${stops
    .map(({ color, position }) => `${color} ${position * 100}%`)
    .join(", ")})`;
