import * as parts from "./mobile/parts";

/** What only phones and tablets need. */
export const getMobileParts = () => parts;

/** Native devices have all code from the start, so there is nothing to load. */
export const loadMobileParts = async (): Promise<void> => {};
