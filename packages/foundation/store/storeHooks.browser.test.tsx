import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { Provider } from "react-redux";
import { expect, test, vi } from "vitest";
import { render } from "vitest-browser-react";
import { createOrvoStore } from "../createStore";
import { clearPipesData } from "../pipes/loadPipesData";
import { merge } from "./appData";
import { setAppLaunched, setAppReady } from "./appState";
import { connectToStore } from "./connectToStore";
import type { AppData } from "./model";
import { useActions, usePickFromState } from "./storeHooks";

const drawn = vi.fn();

function Language() {
  const { appData } = usePickFromState("appData");
  const [mergeAppData, { clearPipesData: clear }] = useActions([
    merge,
    { clearPipesData },
  ] as const);
  drawn("language");
  return (
    <button
      type="button"
      onClick={() => {
        clear("");
        mergeAppData({ languageCode: "es" });
      }}
    >
      {appData.languageCode ?? "none"}
    </button>
  );
}

const Store = connectToStore(({ appData }) => ({ appData }), { setAppReady })(function Name(props: {
  appData: AppData;
  setAppReady: () => void;
  prefix: string;
}) {
  drawn("store");
  return (
    <button
      type="button"
      onClick={props.setAppReady}
    >{`${props.prefix} ${props.appData.store}`}</button>
  );
});

test("a component reads and changes the store, and is drawn again only for what it picked", async () => {
  installHost(createMemoryHost({ os: "android", isTV: true }));
  const store = createOrvoStore();
  store.dispatch(merge({ store: "play", languageCode: "en" }));
  const screen = await render(
    <Provider store={store}>
      <Language />
      <Store prefix="from" />
    </Provider>,
  );
  drawn.mockClear();
  store.dispatch(setAppLaunched());
  await screen.getByText("from play").click();
  expect(store.getState().appState).toMatchObject({ appReady: true, appLaunched: true });
  expect(drawn).not.toHaveBeenCalled();

  await screen.getByText("en").click();
  await expect.element(screen.getByText("es")).toBeVisible();
  expect(drawn.mock.calls).toEqual([["language"], ["store"]]);
});
