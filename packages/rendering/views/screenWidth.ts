/** Every television's layout is drawn for this width. */
export const SCREEN_WIDTH = 1920;
