import type {
  NavigationStackEntry,
  ScreenState,
  StackAction,
  VideoModalState,
} from "@sunvale/foundation/navigation/model";
import type { NavigationAction, ScreenPayload } from "./navigationActions";
import { firstStackEntriesSelector, previousStackEntriesSelector, screensOf } from "./selectors";

export interface NavigationLocation {
  key: string;
  pathname: string;
  state: ScreenState | null;
}

export interface NavBarState {
  visible: boolean;
  title: string | null;
  summary: string | null;
}

export interface NavigationState {
  stack: { mainStack: NavigationStackEntry[]; modal: NavigationStackEntry | null };
  location: NavigationLocation;
  options: { navBar: NavBarState; bottomBar: { visible: boolean }; videoModal: VideoModalState };
}

const closedVideoModal: VideoModalState = {
  visible: false,
  mode: "MAXIMIZED",
  item: null,
  playNextItem: null,
  playNextItemUrl: null,
};

export const initialState: NavigationState = {
  stack: { mainStack: [], modal: null },
  location: { key: "", pathname: "/", state: null },
  options: {
    navBar: { visible: true, title: "", summary: "" },
    bottomBar: { visible: true },
    videoModal: closedVideoModal,
  },
};

type Stack = NavigationState["stack"];

const stackEntry = (
  action: StackAction,
  { key, route, screen, entry }: ScreenPayload,
): NavigationStackEntry => ({ key, action, route, state: { screen, entry } });

const relabel = (entry: NavigationStackEntry, action: StackAction) =>
  entry.action === action ? entry : { ...entry, action };

/**
 * The entries that are left after going back: the first one if the action names a route, else all but the last. Hook
 * screens are removed, too.
 */
const entriesAfterBack = (state: NavigationState, { route }: ScreenPayload) =>
  route ? firstStackEntriesSelector(state) : previousStackEntriesSelector(state);

function stackReducer(state: NavigationState, action: NavigationAction): Stack {
  const { stack, location } = state;
  const { mainStack } = stack;
  switch (action.type) {
    case "PUSH": {
      const below = mainStack.map((entry) =>
        entry.action === "POP" ? relabel(entry, "PUSH") : entry,
      );
      return { ...stack, mainStack: [...below, stackEntry("PUSH", action.payload)] };
    }
    case "REPLACE":
      return { ...stack, mainStack: [stackEntry("REPLACE", action.payload)] };
    case "REPLACE_TOP": {
      // Hook screens are found by their routes and not counted, since hooks that worked in the background have none.
      const below = screensOf(mainStack).slice(0, -1);
      return { ...stack, mainStack: [...below, stackEntry("PUSH", action.payload)] };
    }
    case "POP": {
      if (mainStack.length < 2) return stack;
      const remaining = entriesAfterBack(state, action.payload);
      return {
        ...stack,
        mainStack: remaining.map((entry, index) =>
          index === remaining.length - 1 ? relabel(entry, "POP") : entry,
        ),
      };
    }
    case "SET_NESTED_CONTENT": {
      const { screen, entry } = action.payload;
      const shown = mainStack.findIndex(({ key }) => key === location.key);
      const at = shown < 0 ? mainStack.length - 1 : shown;
      return {
        ...stack,
        mainStack: mainStack.map((item, index) =>
          index === at ? { ...item, state: { ...item.state, nested: { screen, entry } } } : item,
        ),
      };
    }
    case "OPEN_VIDEO_MODAL":
      return { ...stack, modal: stackEntry("OPEN_VIDEO_MODAL", action.payload) };
    case "CLOSE_VIDEO_MODAL":
      return stack.modal ? { ...stack, modal: null } : stack;
    default:
      return stack;
  }
}

function locationReducer(state: NavigationState, action: NavigationAction): NavigationLocation {
  const { location } = state;
  switch (action.type) {
    case "PUSH":
    case "REPLACE":
    case "REPLACE_TOP": {
      const { key, route, screen, entry } = action.payload;
      return { key, pathname: route, state: { screen, entry } };
    }
    case "POP": {
      const shown = entriesAfterBack(state, action.payload).at(-1);
      if (!shown || shown.key === location.key) return location;
      return { key: shown.key, pathname: shown.route, state: shown.state };
    }
    case "SET_NESTED_CONTENT": {
      const { screen, entry } = action.payload;
      return { ...location, state: { ...location.state, nested: { screen, entry } } };
    }
    default:
      return location;
  }
}

/** Returns the same record if nothing changed, so that readers can compare by identity. */
export function merge<Slice extends object>(slice: Slice, change: Partial<Slice>): Slice {
  for (const key in change) {
    if (slice[key] !== change[key]) return { ...slice, ...change };
  }
  return slice;
}

export function navBarReducer(
  navBar: NavBarState = initialState.options.navBar,
  action: NavigationAction = { type: "" },
): NavBarState {
  switch (action.type) {
    case "SET_NAV_BAR_VISIBILITY":
      return merge(navBar, { visible: action.payload });
    case "SET_NAV_BAR_TITLE":
      return merge(navBar, { title: action.payload });
    case "SET_NAV_BAR_SUMMARY":
      return merge(navBar, { summary: action.payload });
    default:
      return navBar;
  }
}

export function bottomBarReducer(
  bottomBar: { visible: boolean } = initialState.options.bottomBar,
  action: NavigationAction = { type: "" },
): { visible: boolean } {
  return action.type === "SET_BOTTOM_BAR_VISIBILITY"
    ? merge(bottomBar, { visible: action.payload })
    : bottomBar;
}

export function videoModalReducer(
  videoModal: VideoModalState = initialState.options.videoModal,
  action: NavigationAction = { type: "" },
): VideoModalState {
  switch (action.type) {
    case "OPEN_VIDEO_MODAL": {
      const { item, options } = action.payload;
      const isSame = videoModal.item !== null && videoModal.item.id === item.id;
      return merge(videoModal, {
        visible: true,
        mode: options.mode ?? "MAXIMIZED",
        item: isSame ? videoModal.item : item,
      });
    }
    case "SET_VIDEO_MODAL_ITEM":
      return merge(videoModal, { item: action.payload });
    case "CLOSE_VIDEO_MODAL":
      return merge(videoModal, closedVideoModal);
    case "FULLSCREEN_VIDEO_MODAL":
      return merge(videoModal, { mode: "FULLSCREEN" });
    case "MINIMISE_VIDEO_MODAL":
      return merge(videoModal, { mode: "MINIMIZED" });
    case "MAXIMISE_VIDEO_MODAL":
      return merge(videoModal, { mode: "MAXIMIZED" });
    case "SET_PLAY_NEXT_ITEM":
      return merge(videoModal, { playNextItem: action.payload, playNextItemUrl: null });
    case "RESET_PLAY_NEXT_ITEM":
      return merge(videoModal, { playNextItem: null });
    case "SET_PLAY_NEXT_ITEM_URL":
      return merge(videoModal, { playNextItemUrl: action.payload });
    default:
      return videoModal;
  }
}

export function navigationReducer(
  state: NavigationState = initialState,
  action: NavigationAction = { type: "" },
): NavigationState {
  const { options } = state;
  return merge(state, {
    stack: stackReducer(state, action),
    location: locationReducer(state, action),
    options: merge(options, {
      navBar: navBarReducer(options.navBar, action),
      bottomBar: bottomBarReducer(options.bottomBar, action),
      videoModal: videoModalReducer(options.videoModal, action),
    }),
  });
}
