import { configurationFiles } from "@sunvale/config/service/service";
import { startDemoService } from "@sunvale/demo/service";
import { createOrvoStore } from "@sunvale/foundation/createStore";
import { loadPipesData } from "@sunvale/foundation/pipes/loadPipesData";
import { merge } from "@sunvale/foundation/store/appData";
import { loadAppContextData } from "@sunvale/foundation/store/configuration";
import type { StorageModule } from "@sunvale/host/contract";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";

/** How many feeds one screen asks for. */
const FEEDS = 12;

/** What the feeds of one screen cost when the app has just started: native hosts take long over each call. */
export async function measureFeedRequests() {
  let storageCalls = 0;
  const counted = <Module extends StorageModule>(module: Module): Module =>
    new Proxy(module, {
      get(target, name) {
        const member: unknown = Reflect.get(target, name);
        if (typeof member !== "function" || name === "subscribe") return member;
        return (...parameters: unknown[]) => {
          storageCalls += 1;
          return member.apply(target, parameters);
        };
      },
    });
  const host = createMemoryHost({ os: "android", isTV: true });
  installHost({
    ...host,
    localStorage: counted(host.localStorage),
    sessionStorage: counted(host.sessionStorage),
  });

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
      return load && store.dispatch(load);
    }),
  );
  const milliseconds = performance.now() - start;
  await service.close();

  const feeds = store.getState().orvoPipes;
  const loaded = urls.filter((url) => feeds[url]?.data).length;
  return { feeds: loaded, storageCalls, milliseconds };
}
