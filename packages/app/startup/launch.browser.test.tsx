import { AnalyticsProvider } from "@sunvale/foundation/analytics/AnalyticsProvider";
import { createOrvoStore } from "@sunvale/foundation/createStore";
import { sessionStorage } from "@sunvale/foundation/storage/storage";
import { loadAppContextData } from "@sunvale/foundation/store/configuration";
import { useStoreDispatch } from "@sunvale/foundation/store/storeHooks";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { Provider } from "react-redux";
import { expect, test, vi } from "vitest";
import { render } from "vitest-browser-react";
import { appLifeCycleManager } from "./appLifeCycleManager";

test("the analytics plugins receive the launch event, with the running layout", async () => {
  installHost(createMemoryHost({ os: "web", isTV: false }));
  await sessionStorage.setItem("rivers_configuration_id", "shipped");
  const sendEvent = vi.fn();
  const plugins = [{ identifier: "a", name: "a", type: "analytics", module: { sendEvent } }];
  const store = createOrvoStore();
  loadAppContextData(store.dispatch, { plugins, rivers: { id: "shipped" } });

  const LifeCycle = appLifeCycleManager(
    async (dispatch) => {
      await new Promise((resolve) => setTimeout(resolve, 50));
      loadAppContextData(dispatch, { rivers: { id: "fresh" } });
    },
    { sendKiteframeEvent: () => {} },
  )(() => null);
  const App = () => <LifeCycle appSettings={{}} dispatch={useStoreDispatch()} plugins={plugins} />;
  await render(
    <Provider store={store}>
      <AnalyticsProvider>
        <App />
      </AnalyticsProvider>
    </Provider>,
  );
  await expect
    .poll(() => sendEvent)
    .toHaveBeenCalledWith("launch_app", expect.objectContaining({ layout_id: "fresh" }));
});
