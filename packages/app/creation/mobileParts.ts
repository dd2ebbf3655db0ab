import * as parts from "./mobile/parts";

/** What only phones and tablets need. */
export const getMobileParts = () => parts;

/** A device has all of its code from the start. */
export const loadMobileParts = async (): Promise<void> => {};
