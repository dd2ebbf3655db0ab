import { ownMember } from "@sunvale/config/values/ownMember";
import type { Navigator } from "@sunvale/foundation/navigation/model";
import { playNextPercents } from "@sunvale/foundation/navigation/playNextPercents";
import { getTargetRoute } from "@sunvale/foundation/navigation/routes";
import { navigatorLogger } from "./logger";
import type { Navigation } from "./navigation";
import * as actions from "./navigationActions";
import { inPlaceOfHome } from "./navigationStore";
import { activeRiverSelector, lastEntrySelector } from "./selectors";
import { legacyScreenData } from "./target";

/** Functions that the provider adds to the navigation. */
export interface NavigatorSurroundings {
  /** The entry that opened the screen on a route, as the entry context holds it. */
  getOpener: (route: string) => { id: string; data: unknown } | null;
  /** Returns to the orientations that the screen below the video modal allows. */
  restoreOrientation: () => void;
}

/** A navigator for the current state. Its values do not change later, while its functions act on the latest state. */
export function createNavigator(
  navigation: Navigation,
  { getOpener, restoreOrientation }: NavigatorSurroundings,
): Navigator {
  const { store, modal } = navigation;
  const { dispatch } = store;
  const record = store.get();
  const { navigation: drawn, modal: modalState, startUpHooks } = record;
  const sources = navigation.getSources();
  const { rivers, plugins, contentTypes, layoutVersion } = sources;
  const { location, options, stack } = drawn;
  const { navBar, bottomBar, videoModal } = options;
  const modalData = stack.modal?.state ?? null;

  return {
    activeRiver: activeRiverSelector({ pathname: location.pathname, rivers }),
    currentRoute: location.pathname,
    previousAction: lastEntrySelector(drawn)?.action,
    isNavBarVisible: navBar.visible,
    isBottomBarVisible: bottomBar.visible,
    screenTitle: navBar.title,
    screenSummary: navBar.summary,
    showNavBar: () => dispatch(actions.setNavBarVisibility(true)),
    hideNavBar: () => dispatch(actions.setNavBarVisibility(false)),
    showBottomBar: () => dispatch(actions.setBottomBarVisibility(true)),
    hideBottomBar: () => dispatch(actions.setBottomBarVisibility(false)),
    setScreenTitle: (title) => dispatch(actions.setNavBarTitle(title)),
    setScreenSummary: (summary) => dispatch(actions.setNavBarSummary(summary)),

    push: (item, options = {}) => navigation.navigate({ item, action: "PUSH", options }),
    replaceTop: (item, options = {}) =>
      navigation.navigate({ item, action: "REPLACE_TOP", options }),
    replace: (item, options = {}) => {
      const route = getTargetRoute(item, "", { contentTypes, layoutVersion });
      const isShown =
        route === location.pathname && legacyScreenData(location.state).id === item.id;
      // Another screen that is about to open would take the place of the one that was chosen last.
      if (isShown) navigation.takeBack();
      else navigation.navigate({ item, action: "REPLACE", options });
    },
    goHome: navigation.goHome,
    canGoBack: (useLatest = false) =>
      navigation.canGoBack(drawn, useLatest ? navigation.getState() : drawn),
    goBack: (goHomeIfCannot = true, useLatestStack = false, toFirst = false) =>
      navigation.goBack(drawn, {
        goHomeIfCannot,
        toFirst,
        counted: useLatestStack ? navigation.getState() : drawn,
      }),
    getStack: () => [...navigation.getState().stack.mainStack],

    setNestedScreenContent(entry, screenId) {
      const river = ownMember(rivers, screenId);
      if (!river) {
        navigatorLogger.warning({
          message: `Cannot resolve type mapping for ${screenId} id`,
          data: { entry, screenId },
        });
        return;
      }
      const opener = getOpener(location.pathname);
      if (opener) Object.assign(entry, { parent: opener.data, parentId: opener.id });
      dispatch(actions.setNestedContent(location.pathname, entry, river));
    },

    routeData() {
      console.warn(
        "you are retrieving screen data from navigator.routeData()\n" +
          "    This function will be removed in a later version of kiteframe.\n" +
          "    You can retrieve this data from navigator.screenData",
      );
      return legacyScreenData(location.state);
    },
    screenData: legacyScreenData(location.state, plugins),
    data: location.state,
    getNestedEntry: () => location.state?.nested?.entry ?? null,
    key: location.key,
    modalData,

    openModal: modal.open,
    dismissModal: modal.dismiss,
    modalState,
    openModalBottomSheet: ({
      ModalBottomSheetContent,
      modalBottomSheetContentProps,
      props = {},
      options = {},
    }) =>
      modal.open({
        item: { ModalBottomSheetContent, modalBottomSheetContentProps },
        props,
        options: { animationType: "none", animated: false, ...options },
      }),
    closeModalBottomSheet: modal.dismiss,

    videoModalState: {
      ...videoModal,
      get playNextPercentsOfComplete() {
        return playNextPercents.get();
      },
    },
    openVideoModal: navigation.openVideoModal,
    closeVideoModal() {
      if (modalData) restoreOrientation();
      playNextPercents.set(null);
      navigation.closeVideoModal();
    },
    fullscreenVideoModal: () => dispatch(actions.setVideoModalFullscreen()),
    maximiseVideoModal: () => dispatch(actions.setVideoModalMaximized()),
    minimiseVideoModal: () => dispatch(actions.setVideoModalMinimized()),
    isVideoModalDocked: () => videoModal.mode === "MINIMIZED",
    setVideoModalItem: (item) => dispatch(actions.setVideoModalItem(item)),
    setPlayNextPercentsOfComplete: playNextPercents.set,
    resetPlayNextPercentsOfComplete: () => playNextPercents.set(null),
    setPlayNextItem: (item) => dispatch(actions.setPlayNextItem(item)),
    resetPlayNextItem: () => dispatch(actions.resetPlayNextItem()),

    startUpHooks,
    inPlaceOfHome: inPlaceOfHome(record),
  };
}
