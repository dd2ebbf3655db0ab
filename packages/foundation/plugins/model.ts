export interface PluginRecord {
  name: string;
  identifier: string;
  type: string;
  /** The plugin object: a component, or a record of the operations that the plugin offers. */
  module: unknown;
  configuration?: unknown;
  /** Replaced by another plugin with the same identifier, if there is one. */
  default?: boolean;
  /** For start-up hooks: the river that the hook draws. */
  screen_id?: string;
  call_type?: "startup";
}

export type PluginList = readonly PluginRecord[];
