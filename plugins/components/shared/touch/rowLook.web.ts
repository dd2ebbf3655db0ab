/**
 * Browsers free the memory of pictures that are not visible, so the whole list is drawn while the viewer does not
 * scroll.
 */
export const DRAWS_AT_REST = true;

/** With clipped overflow the browser need not paint rows out of sight. The margin leaves room for shadows. */
export const rowBounds: object = { overflow: "clip", overflowClipMargin: "100px" };
