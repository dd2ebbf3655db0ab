import icons from "./icons.json";

export type IconName = keyof typeof icons;

/** The controls' own icons, used where none is configured. */
export const defaultIcons: Record<IconName, string> = icons;
