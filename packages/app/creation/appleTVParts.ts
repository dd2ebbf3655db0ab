import * as parts from "./apple-tv/parts";

/** What only Apple TV needs. */
export const getAppleTVParts = () => parts;

/** A device has all of its code from the start. */
export const loadAppleTVParts = async (): Promise<void> => {};
