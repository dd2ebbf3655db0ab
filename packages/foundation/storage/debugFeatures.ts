import { getBoolFromConfigValue } from "../values/booleans";
import { localStorage } from "./storage";

const NAMESPACE = "debug_features";

const features = {
  isFeatureFlagEnabled: async (name: string): Promise<boolean> =>
    getBoolFromConfigValue(await localStorage.getItem(name, NAMESPACE)),
};

/** Switches for developers, who set them as stored values on the device. */
export const DebugFeatures = { getInstance: () => features };
