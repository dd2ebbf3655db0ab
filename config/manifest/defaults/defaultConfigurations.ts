import { generalContent } from "./generalContent";
import { player } from "./player";

/**
 * The configuration fields that a kind of screen has, whatever plugin draws it. They are for the manifests of plugins
 * from outside; no manifest of the app uses them.
 */
export const defaultConfigurations = { "general-content": generalContent, player };

type Key = keyof typeof defaultConfigurations;
type Builder = (options: { platform: string }) => object;

const isKey = (key: string): key is Key => Object.hasOwn(defaultConfigurations, key);

export function getDefaultConfiguration(key: string, options: { platform: string }): object | null {
  const build: Builder | null = isKey(key) ? defaultConfigurations[key] : null;
  if (build) return build(options);
  const available = Object.keys(defaultConfigurations).join(",");
  console.warn(
    `Requested key "${key}" doesn't exist in the default configuration\nAvailable keys: ${available}`,
  );
  return null;
}
