/*
 * Renders the embedded River on a test stage and checks both the drawn text and the store behind
 * it. A simple map takes the place of the phone's and prints the feed, refreshing state and area
 * that reach it. The layout version is chosen for each test, because a feed for a whole river is
 * used only with v1.
 */
import type { UIComponentRecord } from "@sunvale/config/formats";
import { orvoPipesRequestComplete } from "@sunvale/foundation/pipes/feeds";
import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import { useContext } from "react";
import { expect, it } from "vitest";
import { render } from "vitest-browser-react";
import type { ComponentsMapProps } from "../../model";
import { DimensionsContext } from "../../views/dimensionsContext";
import { registerPhoneScreen } from "../phoneScreenPort";
import { createStage } from "../testing/stage";
import { River } from "./River";

/** Shows the properties that a screen's map receives. */
function ShownMap({ feed, refreshingPipesV1, ...props }: ComponentsMapProps) {
  const { width, height } = useContext(DimensionsContext);
  return (
    <button onClick={() => props.pullToRefreshPipesV1RefreshingStateUpdater?.(true)} type="button">
      {`${feed?.title ?? "no feed"}, ${refreshingPipesV1 ?? "never"} refreshing, ${width} x ${height}`}
    </button>
  );
}

const Page = ({ screenData }: { screenData?: Record<string, unknown> }) => (
  <p>{JSON.stringify(screenData)}</p>
);

const page: PluginRecord = { name: "Page", identifier: "page", type: "screen", module: Page };

const fed = (source: string, rules?: UIComponentRecord["rules"]): UIComponentRecord => ({
  id: source,
  component_type: "row",
  data: { source },
  rules,
});

function openStage(version: string) {
  registerPhoneScreen({ ComponentsMap: ShownMap, Scroll: ({ children }) => children });
  // Only "/films" is expected among the early requests. The flag on "/begun" takes that component
  // out before any URL is worked out.
  const ui_components = [fed("/films"), fed("/begun", { clear_cache_on_reload: true }), fed("")];
  const screens = [
    { id: "home", type: "general_content", ui_components },
    { id: "about", type: "page", data: { source: "/own" } },
  ];
  return createStage({ layout: { api_version: version, screens }, plugins: [page], isTV: false });
}

it("asks ahead for the feeds that its components may keep, and measures its area", async () => {
  const { Stage, store } = openStage("v2");
  const view = await render(
    <div style={{ display: "flex", width: 300, height: 200 }}>
      <River screenId="home" />
    </div>,
    { wrapper: Stage },
  );
  await expect.element(view.getByText("no feed, never refreshing, 300 x 200")).toBeVisible();
  // ShownMap draws none of the components, so this request can only come from River itself as it
  // opens.
  expect(Object.keys(store.getState().orvoPipes)).toEqual(["/films"]);
});

it("asks again for an older layout's feed of feeds when the viewer pulls it down", async () => {
  const { Stage, store } = openStage("v1");
  store.dispatch(orvoPipesRequestComplete("/feeds", { title: "Feeds" }));
  const view = await render(<River feedUrl="/feeds" screenId="home" />, { wrapper: Stage });
  // Without a feed URL the map would print "never", as it then gets no refreshing state. The click
  // passes true to the updater, which makes the loader ask again.
  await view.getByText(/^Feeds, false refreshing/).click();
  // There is no service, and the failed request ends the refreshing as well.
  await expect.poll(() => store.getState().orvoPipes["/feeds"]?.error).toBeTruthy();
  await expect.element(view.getByText(/^Feeds, false refreshing/)).toBeVisible();
});

it("hands a plugin's screen what it was opened with, and leaves the stored one as it is", async () => {
  const { Stage, store } = openStage("v1");
  const screenData = { id: "entry", title: "About", content: { src: "/about" } };
  const view = await render(<River groupId="tabs" screenData={screenData} screenId="about" />, {
    wrapper: Stage,
  });
  const given = JSON.parse(view.container.textContent);
  // The river is spread over the entry, so its id "about" replaces "entry", while the title stays
  // because the river has none. The source "/about" comes from the entry's content.
  expect(given).toMatchObject({
    id: "about",
    title: "About",
    groupId: "tabs",
    data: { source: "/about" },
  });
  // The merged data is a new object, so a later opening without a feed still finds "/own".
  expect(store.getState().rivers.about?.data?.source).toBe("/own");
});
