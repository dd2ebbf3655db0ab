/*
 * Loads twelve pages of episodes at once from a local demo service and reports how often storage
 * was called. The counting host is installed first, then the store gets its layout and endpoints,
 * and then the feeds are dispatched together. The count therefore includes calls made while the
 * store is set up, whereas the milliseconds cover only the loading.
 */
import { configurationFiles } from "@sunvale/config/service/service";
import { startDemoService } from "@sunvale/demo/service";
import { createOrvoStore } from "@sunvale/foundation/createStore";
import { loadPipesData } from "@sunvale/foundation/pipes/loadPipesData";
import { merge } from "@sunvale/foundation/store/appData";
import { loadAppContextData } from "@sunvale/foundation/store/configuration";
import { createMemoryHost } from "@sunvale/host/memory";
import { countStorageCalls } from "./countedStorage";

/** How many feeds one screen asks for. */
const FEEDS = 12;

/** The storage calls that the feeds of one screen make right after the start. Each call is slow on native hosts. */
export async function measureFeedRequests() {
  const calls = countStorageCalls(createMemoryHost({ os: "android", isTV: true }));

  const service = await startDemoService({ port: 0 });
  const store = createOrvoStore();
  store.dispatch(merge({ layoutVersion: "v2", platform: "android_tv" }));
  const { pipesEndpoints } = configurationFiles(service.url);
  loadAppContextData(store.dispatch, { pipesEndpoints });

  const urls = Array.from(
    { length: FEEDS },
    (_, index) => `${service.url}/mpx/entertainment/episodes?page=${index + 1}`,
  );
  const start = performance.now();
  await Promise.all(
    urls.map((url) => {
      const load = loadPipesData(url);
      // A URL without a loader yields a falsy value, which `Promise.all` accepts; it then adds no
      // data of its own to the store.
      return load && store.dispatch(load);
    }),
  );
  const milliseconds = performance.now() - start;
  await service.close();

  const feeds = store.getState().orvoPipes;
  // Only feeds with data count, so a failed one lowers the number.
  const loaded = urls.filter((url) => feeds[url]?.data).length;
  return { feeds: loaded, storageCalls: calls.count, milliseconds };
}
