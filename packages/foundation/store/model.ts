import type {
  CellStyles,
  ContentTypeMap,
  LayoutScreen,
  PipesEndpoint,
  PluginConfigurationRecord,
  RemoteConfigurations,
  RuntimeConfigurationUrls,
} from "@sunvale/config/formats";
import type { FeedSlice } from "../pipes/model";
import type { PluginList } from "../plugins/model";

export interface AppStateSlice {
  appReady: boolean;
  appLaunched: boolean;
  appState: {
    isAvailable: boolean | null;
    currentState: string | null;
    nextState: string | null;
    eventType: string | null;
  };
}

export interface AppData {
  layoutVersion?: string;
  rivers_configuration_id?: string;
  languageCode?: string;
  languageLocale?: string;
  countryCode?: string;
  countryLocale?: string;
  locale?: string;
  is_rtl?: boolean;
  isTabletPortrait?: boolean;
  version_name?: string;
  build_version?: string;
  version_id?: string;
  sdk_version?: string;
  bundleIdentifier?: string;
  store?: string;
  uuid?: string;
  platform?: string;
  app_family_id?: string;
  signedDeviceInfoToken?: string;
  [name: string]: unknown;
}

export type Rivers = Record<string, LayoutScreen>;
export type ComponentsByName = Record<string, unknown>;

export interface StoreState {
  styles: Record<string, unknown>;
  rivers: Rivers;
  /** The core plugins come first. */
  plugins: PluginList;
  components: ComponentsByName;
  pipesEndpoints: Record<string, PipesEndpoint> | null;
  contentTypes: ContentTypeMap | null;
  cellStyles: CellStyles;
  appSettings: { runtimeConfigurationUrls?: RuntimeConfigurationUrls };
  localizations: Record<string, unknown>;
  pluginConfigurations: Record<string, PluginConfigurationRecord>;
  remoteConfigurations: RemoteConfigurations;
  orvoPipes: FeedSlice;
  appState: AppStateSlice;
  appData: AppData;
}

export interface StoreAction<Payload = unknown, Meta = unknown> {
  type: string;
  payload?: Payload;
  meta?: Meta;
}
