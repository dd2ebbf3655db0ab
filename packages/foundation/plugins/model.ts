export interface PluginRecord {
  name: string;
  identifier: string;
  type: string;
  /** The plugin object: a component, or a record of the operations that the plugin offers. */
  module: unknown;
  configuration?: unknown;
  /** Gives way to another plugin of its identifier. */
  default?: boolean;
  /** Start-up hooks: the river that draws the hook. */
  screen_id?: string;
  call_type?: "startup";
}

export type PluginList = readonly PluginRecord[];
