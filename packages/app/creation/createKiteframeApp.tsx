/*
 * Builds the app's root component from two parts: a fixed tree of visible layers, drawn by `Root`,
 * and a list of wrappers around it that supply the store, contexts and start-up work. Callers
 * choose the layout and may replace the splash, offline and interaction parts. Properties travel
 * inwards through the wrappers until `Root` receives the styles, components and plugins.
 * `createSunvaleApp` is the ready-made variant with the television layout and the shared contexts.
 */
import { OrvoPipesEntryContext } from "@sunvale/foundation/contexts/entryContext";
import { OrvoHookModalContext } from "@sunvale/foundation/contexts/hookModalContext";
import { OrvoPipesSearchContext } from "@sunvale/foundation/contexts/pipesContexts";
import {
  ConfirmDialogContext,
  DisplayStateContext,
  MenuToggleContext,
  PlayerContentContext,
} from "@sunvale/foundation/contexts/sharedContexts";
import { SafeAreaProvider } from "@sunvale/foundation/device/safeArea";
import * as nativeBridge from "@sunvale/foundation/native/bridge";
import { isComponent } from "@sunvale/foundation/plugins/isComponent";
import type { PluginList } from "@sunvale/foundation/plugins/model";
import type { ComponentsByName } from "@sunvale/foundation/store/model";
import { type ComponentType, Fragment, memo, type ReactNode } from "react";
import { Layout as TelevisionLayout } from "../layout/Layout";
import { HookModal } from "../modals/HookModal";
import { ModalProvider } from "../modals/ModalProvider";
import { withNavigationProvider } from "../navigation/NavigationProvider";
import { withActionsProvider } from "../startup/ActionsProvider";
import { ApplyScreenHooks } from "../startup/ApplyScreenHooks";
import { withAppManager } from "../startup/AppManager";
import { withAnalyticsProvider } from "../startup/analytics";
import {
  type AppLoader,
  appLifeCycleManager,
  type KiteframeManager,
} from "../startup/appLifeCycleManager";
import { Loader } from "../startup/Loader";
import { URLSchemeListener } from "../startup/links/URLSchemeListener";
import { withURLSchemeContextProvider } from "../startup/links/urlSchemeContext";
import { withNetworkStatusProvider } from "../startup/network/NetworkStatusProvider";
import { storeConnector } from "../startup/storeConnector";
import { ThemeManager } from "../startup/themes/ThemeManager";
import { ErrorBoundary } from "./ErrorBoundary";
import { RouteManager } from "./RouteManager";

type Container = ComponentType<{ children?: ReactNode }>;
// biome-ignore lint/suspicious/noExplicitAny: each wrapper hands on the properties of the one around it
type Wrapper = (Component: ComponentType<any>) => ComponentType<any>;

interface CompositionOptions {
  Layout: Container;
  /**
   * Defaults to the native bridge module itself, and goes to `appLifeCycleManager` together with
   * `appLoader`.
   */
  KiteframeManager?: KiteframeManager;
  /** The app's own start-up work. */
  appLoader?: AppLoader;
  SplashLoader?: Container;
  OfflineHandler?: Container;
  /**
   * Placed just inside the store connector and outside the other wrappers, so that those can use
   * these contexts too.
   */
  ContextProviders?: Wrapper[];
  /**
   * The innermost wrapper, directly around the memoised `Root`.
   */
  InteractionManager?: Wrapper;
}

interface RootProps {
  styles?: unknown;
  components: ComponentsByName;
  plugins: PluginList;
}

/**
 * Returns the component itself, so the default adds no layer to the tree.
 */
const passThrough: Wrapper = (Component) => Component;

interface FrameProps {
  styles?: unknown;
  children?: ReactNode;
}

/** The providers and the fixed tree of the app. */
export function createKiteframeApp({
  Layout,
  KiteframeManager = nativeBridge,
  appLoader = async () => {},
  SplashLoader = Loader,
  OfflineHandler = Fragment,
  ContextProviders = [],
  InteractionManager = passThrough,
}: CompositionOptions): ComponentType {
  function Root({ styles, components, plugins }: RootProps) {
    const { AppContainer } = components;
    // The container is found among the registered components by name. If there is none, a fragment
    // takes its place and adds no view, and so no background.
    const Frame = isComponent<FrameProps>(AppContainer) ? AppContainer : Fragment;
    // The order decides what survives a failure: the error boundary lies inside the frame, so the
    // background stays while the error screen is shown, but errors in `ThemeManager`, the frame or
    // the wrappers are not caught by it. The two modals stand beside `SplashLoader`, not in it, so
    // they do not depend on whether it draws its children, and they come after the screens.
    return (
      <ThemeManager plugins={plugins}>
        <SafeAreaProvider>
          <Frame styles={styles}>
            <ErrorBoundary>
              <URLSchemeListener>
                <SplashLoader>
                  <OfflineHandler>
                    <ApplyScreenHooks>
                      <Layout>
                        <RouteManager />
                      </Layout>
                    </ApplyScreenHooks>
                  </OfflineHandler>
                </SplashLoader>
                <ModalProvider />
                <HookModal />
              </URLSchemeListener>
            </ErrorBoundary>
          </Frame>
        </SafeAreaProvider>
      </ThemeManager>
    );
  }

  /** The outermost first. */
  const wrappers: Wrapper[] = [
    storeConnector,
    ...ContextProviders,
    withAnalyticsProvider,
    withAppManager,
    OrvoPipesEntryContext.withProvider,
    withURLSchemeContextProvider,
    withNetworkStatusProvider,
    withNavigationProvider,
    OrvoPipesSearchContext.withProvider,
    withActionsProvider,
    appLifeCycleManager(appLoader, KiteframeManager),
    InteractionManager,
  ];
  // Starts from the end of the list, so wrappers A, B and C give A(B(C(Root))) and the first is
  // outermost. `memo` keeps `Root` from being drawn again when a wrapper renders but passes on
  // equal properties.
  return wrappers.reduceRight<ComponentType<object>>(
    (Inner, wrap) => wrap(Inner),
    memo(Root as ComponentType<object>),
  );
}

/** The contexts by which the player, the menus and dialogs exchange state, wherever they are drawn. */
const SHARED_CONTEXTS = [
  DisplayStateContext,
  PlayerContentContext,
  ConfirmDialogContext,
  MenuToggleContext,
  OrvoHookModalContext,
];

/**
 * Each call makes a new component type. Call it once, outside any render, since React would
 * unmount the whole app and lose its state if the type changed.
 */
export const createSunvaleApp = () =>
  createKiteframeApp({
    Layout: TelevisionLayout,
    ContextProviders: SHARED_CONTEXTS.map(({ withProvider }) => withProvider),
  });
