import { memoise } from "@sunvale/config/values/memoise";
import type { RequestConfig } from "../http/httpClient";
import type { PluginList } from "../plugins/model";
import type { AppData, StoreState } from "../store/model";
import { getContext } from "./contextValues";
import type { PipesEndpoints } from "./endpoints";
import { getPipesAsPromise, OrvoPipesAdapter } from "./v1/adapter";
import { bootstrapOrvoPipes } from "./v1/engine";
import { type FeedAnswer, OrvoPipesV2Client } from "./v2Client";

export interface FeedClient {
  get(url: string, config?: RequestConfig): Promise<FeedAnswer>;
  post(url: string, body?: Record<string, unknown>): Promise<FeedAnswer>;
}

/** The clients by which a store requests its feeds; they exist as long as the store. */
export interface FeedClients {
  /**
   * The URLs that are being requested, each with the controller that cancels the request, and the screen that has sent
   * it. No URL is requested twice at the same time.
   */
  readonly running: Map<string, AbortController & { riverId: string | undefined }>;
  /** The number of further pages that have been added to each feed. */
  readonly joinedPages: Map<string, number>;
  /** When the service last answered for each feed, by `Date.now()`: other clocks stand still while a television sleeps. */
  readonly answeredAt: Map<string, number>;
  setOrvoPipesAdapter(): OrvoPipesAdapter;
  setOrvoPipesV2Client(
    endpoints: PipesEndpoints | null,
    context: { appData: AppData },
    plugins: PluginList,
  ): OrvoPipesV2Client;
  /** The client for the layout's version. */
  getClient(state: StoreState): FeedClient;
}

/** Each store is identified by its `getState` function. */
export const feedClientsOf = memoise((_store: () => StoreState) => createFeedClients());

function createFeedClients(): FeedClients {
  let adapter: OrvoPipesAdapter | undefined;
  let v2Client: OrvoPipesV2Client | undefined;

  const clients: FeedClients = {
    running: new Map(),
    joinedPages: new Map(),
    answeredAt: new Map(),
    setOrvoPipesAdapter() {
      adapter = new OrvoPipesAdapter({ bootstrapper: bootstrapOrvoPipes });
      return adapter;
    },
    setOrvoPipesV2Client(endpoints, context, plugins) {
      v2Client = new OrvoPipesV2Client({ endpoints, getContext: getContext(context), plugins });
      return v2Client;
    },
    getClient({ appData, pipesEndpoints, plugins }) {
      if (appData.layoutVersion === "v2") {
        return v2Client ?? clients.setOrvoPipesV2Client(pipesEndpoints, { appData }, plugins);
      }
      const engine = adapter ?? clients.setOrvoPipesAdapter();
      const providers = plugins.filter(({ type }) => type === "data_source_provider");
      engine.bootstrap(providers.map(({ module }) => module));
      return getPipesAsPromise(engine);
    },
  };
  return clients;
}
