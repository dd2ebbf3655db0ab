import type { CellStyles, UIComponentRecord } from "@sunvale/config/formats";
import {
  orvoPipesClear,
  orvoPipesRequestComplete,
  orvoPipesRequestStart,
} from "@sunvale/foundation/pipes/feeds";
import type { Feed } from "@sunvale/foundation/pipes/model";
import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import { loadAppContextData } from "@sunvale/foundation/store/configuration";
import { ReadingFrom } from "@sunvale/host/browser/readingSides";
import { getCellWidth } from "@sunvale/rendering/cells/cellUtils";
import { Box } from "@sunvale/rendering/cells/elements/Box";
import type { CellRendererProps, Direction, MasterCell } from "@sunvale/rendering/model";
import { Favorites } from "@sunvale/rendering/screens/Favorites";
import { GeneralContentScreen } from "@sunvale/rendering/screens/GeneralContentScreen";
import { registerPhoneScreen } from "@sunvale/rendering/screens/phoneScreenPort";
import {
  createStage,
  FocusedContent,
  focusedId,
  press,
} from "@sunvale/rendering/screens/testing/stage";
import { MobileComponentsMap } from "@sunvale/rendering/screens/touch/MobileComponentsMap";
import { ScreenScroll } from "@sunvale/rendering/screens/touch/ScreenScroll";
import { type CSSProperties, useLayoutEffect } from "react";
import { expect } from "vitest";
import { render } from "vitest-browser-react";
import { phoneComponents } from "../phone";
import { televisionComponents } from "../television";

export const CELL_HEIGHT = 200;

const drawings = new Map<unknown, number>();

/** The entries that were drawn before a change and are drawn again during it. */
export async function redrawnDuring(change: () => Promise<unknown>) {
  const before = new Map(drawings);
  await change();
  return [...before.keys()].filter((id) => drawings.get(id) !== before.get(id));
}

/** An entry whose cell throws. */
export const broken = (id: string) => ({ id, extensions: { isBroken: true } });

/** A plain cell with the width from its component's styles, like the app's cells. */
const buildCell: MasterCell = ({ component }) => {
  const width = getCellWidth(component.styles ?? {});
  const Cell = ({ item, state, style: place }: CellRendererProps) => {
    const height = Number(item.extensions?.height ?? CELL_HEIGHT);
    // A drawing that is interrupted and started again reaches the page once.
    useLayoutEffect(() => {
      drawings.set(item.id, (drawings.get(item.id) ?? 0) + 1);
    });
    if (item.extensions?.isBroken) throw new Error(`${item.id} is broken`);
    return (
      <Box
        data-state={state}
        style={[{ width, maxWidth: "100%" }, place, { height }]}
        testID={`cell ${item.id}`}
      >
        {item.title ?? String(item.id)}
      </Box>
    );
  };
  return Object.assign(Cell, { hasFocusableInside: () => false });
};

const COMPONENTS = { tv: televisionComponents, phone: phoneComponents };

const SCREENS: Record<keyof typeof COMPONENTS, CSSProperties> = {
  tv: { height: 1080 },
  phone: { width: 390, height: 844 },
};

export const entriesOf = (name: string, count: number, first = 0) =>
  Array.from({ length: count }, (_, index) => ({
    id: `${name}${first + index}`,
    type: { value: "video" },
  }));

export const FEED = "pipesv2://feeds/";

interface ScreenOptions {
  components: UIComponentRecord[];
  /** Feeds by the end of their address. A request for a missing feed fails until `serve` adds it. */
  feeds: Record<string, Feed | Promise<Feed>>;
  language?: "en" | "he";
  device?: keyof typeof COMPONENTS;
  type?: "general_content" | "favorites";
}

/** A screen with these components, all drawn with the same plain cell: a television's, unless told otherwise. */
export async function openScreen({
  components,
  feeds,
  language,
  device = "tv",
  type = "general_content",
}: ScreenOptions) {
  registerPhoneScreen({ ComponentsMap: MobileComponentsMap, Scroll: ScreenScroll });
  const source = {
    getDataSource: async (url: string) => ({
      status: 200,
      data: await feeds[url.slice(FEED.length)],
    }),
  };
  const plugins: PluginRecord[] = [
    ...COMPONENTS[device],
    { name: "cell", identifier: "cell", type: "cell_builder", module: buildCell },
    { name: "feeds", identifier: "feeds", type: "general", module: source },
  ];
  const cellStyles: CellStyles = {
    plain: { plugin_identifier: "cell", configuration: {} },
    button: {
      plugin_identifier: "cell",
      configuration: { styles: { button_element_switch: "true" } },
    },
  };
  const home = { id: "home", type, home: true, ui_components: components };
  const { Stage, store, navigator } = createStage({
    layout: { screens: [home] },
    plugins,
    cellStyles,
    language,
    isTV: device === "tv",
  });
  loadAppContextData(store.dispatch, {
    pipesEndpoints: { endpoints: { "pipesv2://feeds": { method: "get" } } },
  });
  drawings.clear();
  const direction = language === "he" ? "rtl" : "ltr";
  const screen = (
    <ReadingFrom direction={direction}>
      <div dir={direction} style={{ display: "flex", flexDirection: "column", ...SCREENS[device] }}>
        <FocusedContent>
          {(focused, parentFocus) =>
            type === "favorites" ? (
              <Favorites focused={focused} parentFocus={parentFocus} screenData={home} />
            ) : (
              <GeneralContentScreen focused={focused} parentFocus={parentFocus} screenId="home" />
            )
          }
        </FocusedContent>
      </div>
    </ReadingFrom>
  );
  const view = await render(screen, { wrapper: Stage });
  /** Leaves the screen and comes back to it. */
  async function reopen() {
    await view.rerender(null);
    await view.rerender(screen);
  }
  /** Replaces a feed's data, in the app and on the server. */
  const serve = (name: string, feed: Feed) => {
    feeds[name] = feed;
    store.dispatch(orvoPipesRequestComplete(FEED + name, feed));
  };
  /** Removes a feed's data and marks it as loading. */
  const unload = (name: string) => {
    store.dispatch(orvoPipesClear(FEED + name));
    store.dispatch(orvoPipesRequestStart(FEED + name));
  };
  /** The entry whose cell has the focus. */
  const focusedEntry = () =>
    view.container.querySelector("[data-state=focused]")?.textContent ?? null;
  /** The focused entry once the page has been drawn. */
  const shownEntry = async () => {
    const isShown = () => focusedId()?.split(/--|__/).includes(String(focusedEntry()));
    await expect.poll(isShown).toBe(true);
    return focusedEntry();
  };
  /** Presses the keys one after the other, repeating a key while its target is still loading. */
  async function move(...keys: Direction[]) {
    for (const key of keys) {
      const from = focusedId();
      await expect.poll(() => press(key)).not.toBe(from);
    }
    return shownEntry();
  }
  const cellOf = (id: string) =>
    view.container.querySelector(`[data-testid="cell ${id}"]`)?.getBoundingClientRect();
  return { view, reopen, serve, unload, navigator, focusedEntry, move, cellOf };
}

/** A component whose cells are the plain ones. */
export const component = (
  component_type: string,
  { id = component_type, ...more }: Partial<UIComponentRecord> = {},
): UIComponentRecord => ({
  ...more,
  id,
  component_type,
  styles: { cell_plugin_configuration_id: "plain", ...more.styles },
});

export const fedBy = (name: string) => ({ data: { source: FEED + name } });
