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
const ALIKE = "https://service.example/like-your-favourites";
const BEGUN = "pipesv2://continue-watching";
const FILMS = "https://service.example/films";
const ALL = [BOUGHT, SEARCH, ALIKE, BEGUN, FILMS];

describe.each([
  ["local storage", localStorage, "login"],
  ["local storage without a namespace", localStorage, undefined],
  ["keychain", secureStorage, "login"],
])("with a token in the %s, a viewer", (_place, storage, namespace) => {
  test.each<[string, string | null, string[]]>([
    ["whose token is renewed keeps", signedToken({ sub: "ann", exp: 2 }), ALL],
    ["who signs out takes along", null, [FILMS]],
    ["after whom another one signs in takes along", signedToken({ sub: "bob" }), [FILMS]],
  ])("%s the feeds that may be their own", async (_, next, left) => {
    installHost(createMemoryHost({ os: "android", isTV: true }));
    const { dispatch, getState } = createOrvoStore();
    const sent = (key: string) => [{ key, type: "bearerHeader" as const }];
    const context_obj = sent(namespace ? `${namespace}.access_token` : "access_token");
    loadAppContextData(dispatch, {
      pipesEndpoints: {
        endpoints: {
          [BOUGHT]: { method: "get", context_obj },
          [ALIKE]: { method: "get", context_obj: sent("local_storage_favourites_action.ids") },
          [BEGUN]: { method: "get" },
          [FILMS]: { method: "get", context_obj: sent("languageCode") },
          "https://service.example/search": { method: "post", context_obj },
        },
      },
    });
    await storage.setItem("access_token", signedToken({ sub: "ann", exp: 1 }), namespace);
    await removeFeedsOfLastViewer(dispatch);
    for (const url of ALL) dispatch(orvoPipesRequestComplete(url, { entry: [] }));
    if (next) await storage.setItem("access_token", next, namespace);
    else await storage.removeItem("access_token", namespace);
    expect(Object.keys(getState().orvoPipes)).toEqual(left);
  });
});

test("a viewer who signs out takes along the feeds of plugins also where the layout has no endpoints", async () => {
  installHost(createMemoryHost({ os: "android", isTV: true }));
  const { dispatch, getState } = createOrvoStore();
  await localStorage.setItem("access_token", "ann", "kiteframe-login-flow");
  await removeFeedsOfLastViewer(dispatch);
  const bought = "general-provider://fetchData?type=bought";
  for (const url of [bought, FILMS]) dispatch(orvoPipesRequestComplete(url, { entry: [] }));
  await localStorage.removeItem("access_token", "kiteframe-login-flow");
  expect(Object.keys(getState().orvoPipes)).toEqual([FILMS]);
});
