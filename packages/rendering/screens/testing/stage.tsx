import type { AppLayout, CellStyles, RemoteConfigurations } from "@sunvale/config/formats";
import { AnalyticsContext } from "@sunvale/foundation/analytics/AnalyticsProvider";
import { getAnalyticsFunctions } from "@sunvale/foundation/analytics/senders";
import { OrvoPipesEntryContext } from "@sunvale/foundation/contexts/entryContext";
import { createOrvoStore } from "@sunvale/foundation/createStore";
import { afterNextFrame } from "@sunvale/foundation/events/afterNextFrame";
import type { NavigationItem, Navigator } from "@sunvale/foundation/navigation/model";
import { NavigationContext } from "@sunvale/foundation/navigation/navigationContext";
import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import { merge } from "@sunvale/foundation/store/appData";
import { loadAppContextData } from "@sunvale/foundation/store/configuration";
import type { Rivers } from "@sunvale/foundation/store/model";
import { ThemeContext, type ThemeValues } from "@sunvale/foundation/theme/themeContext";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { type ReactNode, useLayoutEffect, useMemo, useRef, useState } from "react";
import { flushSync } from "react-dom";
import { Provider } from "react-redux";
import { v4 as createId } from "uuid";
import { vi } from "vitest";
import { Focusable, type FocusableProps } from "../../focus/Focusable";
import { focusManager } from "../../focus/focusManager";
import { NEIGHBOUR } from "../../focus/focusRules";
import type { Direction, FocusElement } from "../../model";

interface StageOptions {
  layout?: AppLayout;
  plugins?: PluginRecord[];
  cellStyles?: CellStyles;
  theme?: ThemeValues;
  /** Hebrew reads from right to left. */
  language?: "en" | "he";
  os?: string;
  isTV?: boolean;
  navigator?: Partial<Navigator>;
}

const TEXTS: RemoteConfigurations = { localizations: { en: {}, he: {} } };

/** A television, unless told otherwise, with a store and a navigator that records its calls. */
export function createStage({
  layout = {},
  plugins = [],
  cellStyles = {},
  theme = {},
  language = "en",
  os = "android",
  isTV = true,
  navigator: own,
}: StageOptions = {}) {
  // Host and focus live outside the store and would otherwise carry over from an earlier stage, so
  // both are set anew before anything is drawn.
  const host = createMemoryHost({ os, isTV, language });
  installHost(host);
  focusManager.resetFocus();
  const store = createOrvoStore();
  // A layout without a version counts as "v2"; a test of older layouts has to pass its own, such
  // as "v1".
  store.dispatch(merge({ layoutVersion: layout.api_version ?? "v2" }));
  loadAppContextData(store.dispatch, {
    plugins,
    rivers: layout,
    contentTypes: layout.content_types,
    cellStyles,
    remoteConfigurations: TEXTS,
  });

  // Read only after the layout has been loaded into the store. It is undefined if the layout has
  // no screen with the id "home"; `screenData` is then an empty object.
  const home = store.getState().rivers.home;
  const key = createId();
  const navigator = {
    key,
    // The stack holds one entry, with the same key as the navigator itself.
    getStack: () => [{ key }],
    activeRiver: home,
    currentRoute: "/river/home",
    screenData: { ...home },
    data: { screen: home },
    isNavBarVisible: true,
    videoModalState: { visible: false },
    canGoBack: () => false,
    push: vi.fn(),
    replace: vi.fn(),
    goBack: vi.fn(),
    goHome: vi.fn(),
    openModal: vi.fn(),
    dismissModal: vi.fn(),
    closeVideoModal: vi.fn(),
    setScreenTitle: vi.fn(),
    setScreenSummary: vi.fn(),
    showNavBar: vi.fn(),
    hideNavBar: vi.fn(),
  };
  const themes = { themes: { own: theme }, selectedThemeId: "own", setSelectedThemeId() {} };
  /** As in the app, the chosen nested screen is kept when the stage is drawn anew. */
  const nested: { entry: NavigationItem | null } = { entry: null };

  function Stage({ children }: { children?: ReactNode }) {
    // Starts from the entry kept outside the component, so a stage that is unmounted and mounted
    // again opens with the nested screen chosen before.
    const [entry, setEntry] = useState(nested.entry);
    // Rebuilt only when the entry changes; otherwise consumers of the context would be drawn again
    // with each drawing of the stage.
    const value = useMemo(() => {
      const setNestedScreenContent = (chosen: NavigationItem, screenId: string) => {
        // A choice of a screen that the store does not have is ignored, and the earlier entry
        // stays.
        if (!hasScreen(store.getState().rivers, screenId)) return;
        nested.entry = chosen;
        setEntry(chosen);
      };
      // Starts from the base navigator's data, so `data` passed in the `navigator` option has no
      // effect.
      const data = entry ? { ...navigator.data, nested: { entry, screen: {} } } : navigator.data;
      const members = {
        ...navigator,
        ...own,
        data,
        // Stands after the spread of `own`, so a test cannot replace these two members through its
        // options.
        getNestedEntry: () => entry,
        setNestedScreenContent,
      };
      // The cast skips the type check for completeness: a member that a component needs but
      // neither object has shows up only at run time.
      return members as unknown as Navigator;
    }, [entry]);
    return (
      <Provider store={store}>
        <ThemeContext value={themes}>
          <OrvoPipesEntryContext.Provider>
            <AnalyticsContext value={getAnalyticsFunctions}>
              <NavigationContext value={value}>{children}</NavigationContext>
            </AnalyticsContext>
          </OrvoPipesEntryContext.Provider>
        </ThemeContext>
      </Provider>
    );
  }
  // The returned navigator is the base object. Its mocks record calls unless the `navigator`
  // option replaced them, and it does not show the chosen nested entry.
  return { Stage, host, store, navigator };
}

/** Gives its content the focus from the start. */
export function FocusedContent({ children }: Pick<FocusableProps, "children">) {
  const ref = useRef<FocusElement>(null);
  useLayoutEffect(() => focusManager.setFocus(ref), []);
  return (
    <Focusable id="content" ref={ref}>
      {children}
    </Focusable>
  );
}

const hasScreen = (rivers: Rivers, id: string) => Object.hasOwn(rivers, id);

export const focusedId = () => focusManager.focused?.props.id;

const settled = () => new Promise<void>(afterNextFrame);

/**
 * Enter calls the focused element's own `onPress`, or does nothing without a focus. An arrow looks
 * up the neighbour that the focused element names in its props, and passes on undefined if there
 * is none.
 */
export function pressAtOnce(key: Direction | "enter") {
  const { focused } = focusManager;
  if (key === "enter") focused?.onPress(focused);
  else focusManager.setFocus(focused?.props[NEIGHBOUR[key]], { direction: key });
}

/** Presses keys of the remote one after the other; returns the id of the element that has the focus then. */
export async function press(...keys: (Direction | "enter")[]): Promise<string | undefined> {
  for (const key of keys) {
    // A page draws what a key changes before it hears of the next one.
    flushSync(() => pressAtOnce(key));
    // Work put off until after the next frame can move the focus, and the next key must start from
    // the element that has it by then.
    await settled();
  }
  return focusedId();
}
