/** The service's colours: a night sky, and the sun that marks what has the focus. */
export const NIGHT = "rgba(0, 22, 49, 1)";
export const DUSK = "rgba(12, 44, 82, 1)";
export const SUN = "rgba(255, 196, 87, 1)";
export const WHITE = "rgba(255, 255, 255, 1)";
export const SOFT_WHITE = "rgba(255, 255, 255, 0.72)";
export const NONE = "rgba(0, 0, 0, 0)";

/** The same colour, but translucent: 0 is invisible. */
export const faded = (color: string, opacity: number) => color.replace(/[\d.]+\)$/, `${opacity})`);
