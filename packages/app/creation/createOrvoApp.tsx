/*
 * Composes the app in two steps. createOrvoApp makes one store, fills it with the layout, styles,
 * plugins and configurations it was given, and returns a root component that closes over that
 * store; renderOrvoApp then registers such a component and, on a page, runs it. The app's own
 * plugins reach the store twice: merged behind the core plugins, and, if they are UI components,
 * also in the components map, where a plugin replaces a component of the same name.
 */
import type {
  AppLayout,
  CellStyles,
  PipesEndpointsFile,
  PluginConfigurationRecord,
  RemoteConfigurations,
} from "@sunvale/config/formats";
import { createOrvoStore, type StoreOptions } from "@sunvale/foundation/createStore";
import { isTablet } from "@sunvale/foundation/device/tablet";
import { followReadingDirection } from "@sunvale/foundation/localization/rightToLeft";
import { coreLogger } from "@sunvale/foundation/logging/loggers";
import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import { OrvoPluginType } from "@sunvale/foundation/plugins/pluginTypes";
import { setLayoutVersion } from "@sunvale/foundation/store/appData";
import { loadAppContextData } from "@sunvale/foundation/store/configuration";
import type { ComponentsByName, StoreState } from "@sunvale/foundation/store/model";
import { fetchPluginConfiguration } from "@sunvale/foundation/store/pluginConfigurations";
import type { AppRegistry } from "@sunvale/host/contract";
import { getHost } from "@sunvale/host/current";
import type { ComponentType } from "react";
import { Dimensions, Text, View } from "react-native";
import { Provider } from "react-redux";
import { getPlatformCorePlugins } from "./corePlugins";
import { mergePlugins } from "./mergePlugins";

/**
 * Everything may be left out, and createOrvoApp fills in empty values. The two tablet fields get
 * no default, because their absence is what selects the ordinary layout.
 */
export interface CreationOptions {
  components?: ComponentsByName;
  layout?: AppLayout;
  tabletLayout?: AppLayout;
  cellStyles?: CellStyles;
  tabletCellStyles?: CellStyles;
  plugins?: PluginRecord[];
  pipesEndpoints?: PipesEndpointsFile;
  pluginConfigurations?: PluginConfigurationRecord[];
  remoteConfigurations?: RemoteConfigurations;
  storeOptions?: StoreOptions;
  appSettings?: StoreState["appSettings"];
  OrvoApp?: ComponentType;
}

export const EmptyOrvoApp = () => (
  <View>
    <Text>Welcome to the Kiteframe App</Text>
  </View>
);

/** The components map with every UI component plugin under its name. */
export const mergeUiComponentPlugins = (
  components: ComponentsByName,
  plugins: PluginRecord[],
): ComponentsByName => ({
  ...components,
  ...Object.fromEntries(
    plugins
      .filter(({ type }) => type === OrvoPluginType.ui_component)
      .map(({ name, module }) => [name, module]),
  ),
});

/**
 * The orientation is worked out from the same measurement that is passed on: 1280 by 800 counts as
 * landscape, 800 by 1280 as portrait, and so does a square.
 */
function isTabletScreen(): boolean {
  const { width, height } = Dimensions.get("screen");
  return isTablet({ width, height }, width > height ? "landscape" : "portrait");
}

/** Builds the store from the configuration that ships, and gives the app's root with the store around it. */
export function createOrvoApp({
  components = {},
  layout = {},
  tabletLayout,
  cellStyles = {},
  tabletCellStyles,
  plugins = [],
  pipesEndpoints = {},
  pluginConfigurations = [],
  remoteConfigurations = {},
  storeOptions = {},
  appSettings = {},
  OrvoApp = EmptyOrvoApp,
}: CreationOptions) {
  // Tablet layout and cell styles are used as a pair or not at all, so that a layout is not drawn
  // with the other's cells. With a tabletLayout but no tabletCellStyles, a tablet gets the
  // ordinary pair. The screen is measured only if both are there.
  const tablet =
    tabletLayout && tabletCellStyles && isTabletScreen()
      ? { layout: tabletLayout, cellStyles: tabletCellStyles }
      : undefined;
  const shown = tablet ?? { layout, cellStyles };
  const store = createOrvoStore(storeOptions);

  store.dispatch(setLayoutVersion(layout));
  coreLogger.log({ message: "Initializing Kiteframe App", localOnly: true });
  loadAppContextData(store.dispatch, {
    styles: {},
    components: mergeUiComponentPlugins(components, plugins),
    cellStyles: shown.cellStyles,
    plugins: mergePlugins(getPlatformCorePlugins(), plugins).map(
      fetchPluginConfiguration(pluginConfigurations),
    ),
    rivers: shown.layout,
    contentTypes: shown.layout.content_types,
    pipesEndpoints,
    pluginConfigurations,
    remoteConfigurations,
    appSettings,
  });
  followReadingDirection(store);

  // The store is made outside the component, so drawing or mounting the root again keeps the same
  // state.
  return function OrvoAppRoot(props: object) {
    return (
      <Provider store={store}>
        <OrvoApp {...props} />
      </Provider>
    );
  };
}

/** Registers the app with the host; a page also names the element to draw it in. */
export function renderOrvoApp({
  App,
  appRegistry,
  appMountId,
}: {
  App?: ComponentType;
  appRegistry?: AppRegistry;
  appMountId?: string;
}): void {
  // Both checks come before the registration, so a failed call leaves nothing registered.
  if (!App) throw new Error("No App Component provided, nothing to render");
  if (!appRegistry) {
    throw new Error("No renderer provided: pass the host's app registry");
  }
  // The registry takes a function that returns the component. The name has to equal the one given
  // to runApplication below.
  appRegistry.registerComponent("KiteframeApp", () => App);
  if (!appMountId) return;
  // A host without pageElement gives undefined here, which ends in the same error as an unknown
  // id.
  const rootTag = getHost().pageElement?.(appMountId);
  if (!rootTag) throw new Error(`The page has no element "${appMountId}" to draw the app in`);
  appRegistry.runApplication("KiteframeApp", { rootTag });
}
