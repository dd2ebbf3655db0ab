import { configurationFiles } from "@sunvale/config/service/service";
import { startDemoService } from "@sunvale/demo/service";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { expect, test, vi } from "vitest";
import { createOrvoStore } from "../createStore";
import { merge } from "../store/appData";
import { loadAppContextData } from "../store/configuration";
import { GeneralContextResolver } from "./contextResolver";
import { loadPipesData } from "./loadPipesData";
import { reloadFeedsWithKey } from "./reloadFeeds";

const service = await startDemoService({ port: 0 });

test.each(["has arrived", "is on its way"])(
  "a feed that %s is requested with the new value of its key",
  async (stage) => {
    installHost(createMemoryHost({ os: "android", isTV: true }));
    const { dispatch, getState } = createOrvoStore();
    dispatch(merge({ layoutVersion: "v2" }));
    const { pipesEndpoints } = configurationFiles(service.url);
    loadAppContextData(dispatch, { plugins: [], pipesEndpoints });
    service.requests.length = 0;
    service.faults.push({ path: "/catalogue/", delay: 200, times: 1 });
    let value = ["the-forgers"];
    GeneralContextResolver.getInstance().addResolver("continue-watching", { resolve: () => value });
    const url = `${service.url}/catalogue/begun`;
    const titles = () => getState().orvoPipes[url]?.data?.entry?.map(({ id }) => id);

    const load = loadPipesData(url);
    const loaded = load && dispatch(load);
    if (stage === "has arrived") await loaded;
    else await vi.waitFor(() => expect(service.requests.length).toBeGreaterThan(0));
    value = ["paper-birds"];
    dispatch(reloadFeedsWithKey("continue-watching.ids"));
    await vi.waitFor(() => expect(titles()).toEqual(["paper-birds"]));
  },
);
