import { orvoPipesRequestComplete } from "@sunvale/foundation/pipes/feeds";
import { setAppReady } from "@sunvale/foundation/store/appState";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { useState } from "react";
import { afterEach, expect, it, vi } from "vitest";
import { render } from "vitest-browser-react";
import { createStage } from "../screens/testing/stage";
import type { FinishStep } from "./linkRun";
import { useUrlSchemeHandler } from "./useUrlSchemeHandler";

afterEach(() => vi.unstubAllGlobals());

const SUMMER = {
  id: "summer",
  api_version: "v2",
  screens: [{ id: "beach", type: "general_content", home: true }],
  content_types: { video: { screen_id: "beach" } },
};

function Waiting(props: { url: string; onFinish: (step?: FinishStep) => void }) {
  useUrlSchemeHandler(props);
  return null;
}

/** As in the app, the waiting view is only drawn while the app is ready and there is a link. */
function App({ link }: { link: string }) {
  const [url, setUrl] = useState<string | null>(link);
  const { appReady } = usePickFromState("appState").appState;
  const done = () => setUrl(null);
  if (!url) return <p>the app</p>;
  return appReady && <Waiting onFinish={(step) => (step ? step(done) : done())} url={url} />;
}

async function open(layoutId: string, answers: Record<string, unknown>) {
  const asked: string[] = [];
  vi.stubGlobal("fetch", async (address: string | Request) => {
    const url = typeof address === "string" ? address : address.url;
    asked.push(url);
    const name = Object.keys(answers).find((end) => url.endsWith(end));
    return name ? Response.json(answers[name]) : new Response("", { status: 404 });
  });
  const layout = {
    api_version: "v1",
    screens: [{ id: "home", type: "general_content", home: true }],
    content_types: { video: { screen_id: "home" } },
  };
  const stage = createStage({ layout });
  stage.store.dispatch(setAppReady());
  stage.store.dispatch(orvoPipesRequestComplete("https://feeds.example/films", { entry: [] }));
  const link = `sunvale://present?rivers_configuration_id=${layoutId}`;
  const view = await render(<App link={link} />, { wrapper: stage.Stage });
  await expect.element(view.getByText("the app")).toBeVisible();
  expect(stage.store.getState().appState.appReady).toBe(true);
  return { ...stage, asked };
}

it("puts another layout in place, once, and opens its home", async () => {
  const cellStyles = { card: { name: "Card", configuration: {} } };
  const { store, navigator, asked } = await open("summer", {
    "/layouts/summer.json": SUMMER,
    "/layouts/summer/cell_styles.json": cellStyles,
  });
  expect(asked).toHaveLength(2);
  const { rivers, contentTypes, appData, ...state } = store.getState();
  expect(Object.keys(rivers)).toEqual(["beach"]);
  expect(contentTypes).toEqual(SUMMER.content_types);
  expect(appData.layoutVersion).toBe("v2");
  expect(state.cellStyles).toEqual(cellStyles);
  expect(state.orvoPipes).toEqual({});
  expect(navigator.replace).toHaveBeenCalledWith(expect.objectContaining({ id: "beach" }));
});

it("keeps the running layout when the other one is incomplete", async () => {
  const { store, navigator } = await open("winter", { "/layouts/winter.json": SUMMER });
  expect(Object.keys(store.getState().rivers)).toEqual(["home"]);
  expect(navigator.goHome).toHaveBeenCalledOnce();
});
