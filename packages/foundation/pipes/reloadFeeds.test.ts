import { configurationFiles } from "@sunvale/config/service/service";
import { startDemoService } from "@sunvale/demo/service";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { expect, test, vi } from "vitest";
import { createOrvoStore } from "../createStore";
import { merge, setAppLanguage } from "../store/appData";
import { loadAppContextData } from "../store/configuration";
import { GeneralContextResolver } from "./contextResolver";
import { loadPipesData } from "./loadPipesData";
import { reloadFeedsWithKey } from "./reloadFeeds";

const service = await startDemoService({ port: 0 });

function createStore() {
  installHost(createMemoryHost({ os: "android", isTV: true }));
  const store = createOrvoStore();
  store.dispatch(merge({ layoutVersion: "v2" }));
  const { pipesEndpoints } = configurationFiles(service.url);
  loadAppContextData(store.dispatch, { plugins: [], pipesEndpoints });
  return store;
}

test.each(["has arrived", "is on its way", "is being refreshed"])(
  "a feed that %s is requested with the new value of its key",
  async (stage) => {
    const { dispatch, getState } = createStore();
    let value = ["the-forgers"];
    GeneralContextResolver.getInstance().addResolver("continue-watching", { resolve: () => value });
    const url = `${service.url}/catalogue/begun`;
    const titles = () => getState().orvoPipes[url]?.data?.entry?.map(({ id }) => id);

    const load = () => {
      const action = loadPipesData(url, { clearCache: true });
      return action && dispatch(action);
    };
    if (stage !== "is on its way") await load();
    if (stage !== "has arrived") {
      service.requests.length = 0;
      service.faults.push({ path: "/catalogue/", delay: 200, times: 1 });
      void load();
      await vi.waitFor(() => expect(service.requests).toHaveLength(1));
    }
    value = ["paper-birds"];
    dispatch(reloadFeedsWithKey("continue-watching.ids"));
    await vi.waitFor(() => expect(titles()).toEqual(["paper-birds"]));
  },
);

test("feeds follow the language that the viewer chooses", async () => {
  const { dispatch, getState } = createStore();
  const url = `${service.url}/catalogue/collections/trending`;
  const load = loadPipesData(url);
  await (load && dispatch(load));
  const title = () => getState().orvoPipes[url]?.data?.title;
  expect(title()).toBe("Trending now");
  await dispatch(setAppLanguage("es"));
  await vi.waitFor(() => expect(title()).toBe("Tendencias"));
});
