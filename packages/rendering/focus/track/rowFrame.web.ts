/**
 * A row that moves must not be able to cover the rows after it: the page would draw each of them in a layer
 * of its own, at every key. The focused cell may stand out a little.
 */
export const rowFrame: object = { overflow: "clip", overflowClipMargin: "40px" };
