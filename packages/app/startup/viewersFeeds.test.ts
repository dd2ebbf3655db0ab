import { createOrvoStore } from "@sunvale/foundation/createStore";
import { orvoPipesRequestComplete } from "@sunvale/foundation/pipes/feeds";
import { localStorage, secureStorage } from "@sunvale/foundation/storage/storage";
import { loadAppContextData } from "@sunvale/foundation/store/configuration";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { signedToken } from "@sunvale/plugins/login/testing/signIn";
import { describe, expect, test } from "vitest";
import { removeFeedsOfLastViewer } from "./viewersFeeds";

const BOUGHT = "https://service.example/bought";
const SEARCH = "https://service.example/search#posted";
const FILMS = "https://service.example/films";

describe.each([
  ["local storage", localStorage],
  ["keychain", secureStorage],
])("with a token in the %s, a viewer", (_place, storage) => {
  test.each<[string, string | null, string[]]>([
    ["whose token is renewed keeps", signedToken({ sub: "ann", exp: 2 }), [BOUGHT, SEARCH, FILMS]],
    ["who signs out takes along", null, [FILMS]],
    ["after whom another one signs in takes along", signedToken({ sub: "bob" }), [FILMS]],
  ])("%s the feeds that were requested with it", async (_, next, left) => {
    installHost(createMemoryHost({ os: "android", isTV: true }));
    const { dispatch, getState } = createOrvoStore();
    const context_obj = [{ key: "login.access_token", type: "bearerHeader" as const }];
    loadAppContextData(dispatch, {
      pipesEndpoints: {
        endpoints: {
          [BOUGHT]: { method: "get", context_obj },
          [FILMS]: { method: "get" },
          "https://service.example/search": { method: "post", context_obj },
        },
      },
    });
    await storage.setItem("access_token", signedToken({ sub: "ann", exp: 1 }), "login");
    await removeFeedsOfLastViewer(dispatch);
    for (const url of [BOUGHT, SEARCH, FILMS])
      dispatch(orvoPipesRequestComplete(url, { entry: [] }));
    if (next) await storage.setItem("access_token", next, "login");
    else await storage.removeItem("access_token", "login");
    expect(Object.keys(getState().orvoPipes)).toEqual(left);
  });
});
