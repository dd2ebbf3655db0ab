/** A page forgets the pictures that are out of sight: while the viewer rests it draws the whole list. */
export const DRAWS_AT_REST = true;

/** The page skips rows that are out of sight, since nothing leaves their room but shadows. */
export const rowBounds: object = { overflow: "clip", overflowClipMargin: "100px" };
