/** The formats of the configuration files: the copy that ships and the fetched ones have the same shape. */

/** Values as the layout tool writes them: numbers are often texts, unset values are empty texts or null. */
export type ConfigurationValues = Record<string, unknown>;

export type LocalizedTexts = Record<string, Record<string, string | null>>;

export interface DataSourceMapping {
  [placeholder: string]: { source: string; property: string };
}

export interface ComponentDataSource {
  source?: string | number | null;
  type?: string | null;
  mapping?: DataSourceMapping | null;
  method?: string;
  bodyParams?: Record<string, unknown>;
  target?: string;
  /** The plugin of the native host that the component is about. */
  plugin_identifier?: string;
}

export interface UIComponentRecord {
  id: string;
  component_type: string;
  name?: string;
  position?: number;
  data?: ComponentDataSource | null;
  rules?: ConfigurationValues | null;
  styles?: ConfigurationValues | null;
  assets?: ConfigurationValues | null;
  general?: ConfigurationValues | null;
  advertising?: ConfigurationValues | null;
  localizations?: LocalizedTexts | null;
  ui_components?: UIComponentRecord[] | null;
}

export interface HookReference {
  screen_id: string;
}

export interface NavItem {
  id: string;
  type: string;
  title?: string;
  position?: number | string;
  data?: { target?: string; source?: string } | null;
  general?: ConfigurationValues | null;
  assets?: ConfigurationValues | null;
  styles?: ConfigurationValues | null;
  localizations?: LocalizedTexts | null;
}

export interface NavigationRecord {
  id: string;
  category: string;
  navigation_type?: string;
  general?: ConfigurationValues | null;
  styles?: ConfigurationValues | null;
  assets?: ConfigurationValues | null;
  rules?: ConfigurationValues | null;
  nav_items: NavItem[];
}

/** A screen ("river"). In the file `navigations` are references by id; loading puts the records in their place. */
export interface LayoutScreen {
  id: string;
  type: string;
  name?: string;
  /** Added by loading. */
  plugin_type?: string;
  home?: boolean;
  home_offline?: boolean;
  supports_offline?: boolean;
  /** The layout's feed for the screen. Added when an entry has opened the screen with its own feed. */
  own_source?: ComponentDataSource["source"];
  /** Screens that a plugin draws may keep more here. */
  data?: (ComponentDataSource & ConfigurationValues) | null;
  styles?: ConfigurationValues | null;
  general?: ConfigurationValues | null;
  rules?: ConfigurationValues | null;
  advertising?: ConfigurationValues | null;
  hooks?: { preload_plugins?: HookReference[]; postload_plugins?: HookReference[] } | null;
  navigations?: NavigationRecord[];
  ui_components?: UIComponentRecord[] | null;
  localizations?: LocalizedTexts | null;
}

export interface LayoutFileScreen extends Omit<LayoutScreen, "navigations" | "plugin_type"> {
  navigations?: { id: string }[];
}

export type ContentTypeMap = Record<string, { screen_id: string }>;

export interface AppLayout {
  id?: string;
  api_version?: string;
  screens?: LayoutFileScreen[];
  navigations?: NavigationRecord[];
  content_types?: ContentTypeMap;
}

export interface PluginConfigurationRecord {
  plugin: { identifier: string; type?: string; name?: string } & Record<string, unknown>;
  configuration_json?: Record<string, unknown> | string | null;
}

export interface CellStyle {
  /** The style of a master cell names no plugin. */
  plugin_identifier?: string;
  configuration: {
    assets?: ConfigurationValues;
    data?: ConfigurationValues;
    general?: ConfigurationValues;
    rules?: ConfigurationValues;
    styles?: ConfigurationValues;
  };
}

export type CellStyles = Record<string, CellStyle>;

/** One value that a request carries. All "ctx" values are encoded together in one query parameter. */
export interface PipesContextKey {
  /** A plain name, or "namespace.key". */
  key: string;
  /** The name under which the value is sent, when it is not the key itself. */
  mapper?: string | null;
  type: "ctx" | "header" | "query" | "bearerHeader" | "bodyParam";
  /** Only decides at which level a missing value is logged. */
  required?: boolean;
}

export interface PipesEndpoint {
  method: "get" | "post";
  mime_type?: string | null;
  /** Used by the configuration tool only; requests carry what `context_obj` lists. */
  context_keys?: string[] | null;
  context_obj?: PipesContextKey[] | null;
  tags?: string | null;
}

export interface PipesEndpointsFile {
  endpoints?: Record<string, PipesEndpoint>;
}

export interface RemoteConfigurations {
  [section: string]: unknown;
}

export interface RuntimeConfigurationUrls {
  remote_configurations_url?: string;
  plugin_configurations_url?: string;
  cell_styles_url?: string;
  tablet_cell_styles_url?: string;
  layout_url?: string;
  tablet_layout_url?: string;
  pipes_endpoints_url?: string;
}
