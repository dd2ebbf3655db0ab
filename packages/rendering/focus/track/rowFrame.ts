/** What a row's frame needs where a page draws it. */
export const rowFrame = {};
