import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { Provider } from "react-redux";
import { expect, test, vi } from "vitest";
import { render } from "vitest-browser-react";
import { createOrvoStore } from "../createStore";
import { setAppReady } from "../store/appState";
import { loadAppContextData } from "../store/configuration";
import { AnalyticsProvider } from "./AnalyticsProvider";
import { postAnalyticEvent } from "./bridge";

test("analytics plugins are set up once and hear every event, whatever another one does", async () => {
  installHost(createMemoryHost({ os: "web", isTV: false }));
  const broken = { initialize: vi.fn(), sendEvent: vi.fn(() => Promise.reject(new Error("down"))) };
  const healthy = { initialize: vi.fn(), sendEvent: vi.fn() };
  const plugin = (identifier: string, module: object) => ({
    identifier,
    module,
    name: identifier,
    type: "analytics",
    configuration: { account_code: identifier },
  });
  const plugins = [plugin("a", broken), plugin("b", healthy)];
  const store = createOrvoStore();
  loadAppContextData(store.dispatch, { plugins });
  await render(
    <Provider store={store}>
      <AnalyticsProvider />
    </Provider>,
  );

  store.dispatch(setAppReady());
  await expect.poll(() => healthy.initialize).toHaveBeenCalled();
  loadAppContextData(store.dispatch, { plugins: [...plugins] });
  const tell = () => {
    postAnalyticEvent("play", { title: "Film" });
    return healthy.sendEvent;
  };
  await expect.poll(tell).toHaveBeenCalled();
  expect(healthy.initialize.mock.calls).toEqual([[{ account_code: "b" }]]);
  expect(healthy.sendEvent).toHaveBeenCalledWith(
    "play",
    expect.objectContaining({ title: "Film", application_name: expect.stringContaining("web") }),
  );
});
