/*
 * Derives a union type and a lookup object from one list of names, so a name added to the list
 * appears in both, and builds plugin records.
 */
import type { PluginRecord } from "./model";

const NAMES = [
  "player",
  "menu",
  "analytics",
  "auth_provider",
  "broadcaster_selector",
  "push_provider",
  "ui_component",
  "general",
  "login",
  "data_source_provider",
  "navigation",
  "article",
  "nav_item",
  "nav_bar",
  "cell_builder",
  "video_advertisement",
  "error_monitoring",
  "player_overlay",
] as const;

type PluginTypeName = (typeof NAMES)[number];

/** The types that the app uses by name; plugins may have other ones. */
export const OrvoPluginType = Object.fromEntries(NAMES.map((name) => [name, name])) as {
  [Name in PluginTypeName]: Name;
};

/**
 * Any string is accepted as a type; the intersection keeps the listed names as suggestions in an
 * editor.
 */
export const exportPlugin = (
  name: string,
  module: unknown,
  type: PluginTypeName | (string & {}),
  identifier: string,
): PluginRecord => ({ name, module, type, identifier });
