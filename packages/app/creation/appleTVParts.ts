import * as parts from "./apple-tv/parts";

/** What only Apple TV needs. */
export const getAppleTVParts = () => parts;

/** Native devices have all code from the start, so there is nothing to load. */
export const loadAppleTVParts = async (): Promise<void> => {};
