import { createHash } from "node:crypto";
import { configurationFiles } from "@sunvale/config/service/service";
import { startDemoService } from "@sunvale/demo/service";
import { createOrvoStore } from "@sunvale/foundation/createStore";
import { kindOfFailure, statusOf } from "@sunvale/foundation/http/failures";
import { loadPipesData } from "@sunvale/foundation/pipes/loadPipesData";
import { merge } from "@sunvale/foundation/store/appData";
import { setAppReady } from "@sunvale/foundation/store/appState";
import { loadAppContextData } from "@sunvale/foundation/store/configuration";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { loginFlowNamespaceFallback } from "@sunvale/plugins/login/authDataKeys";
import { OAuthDataModel } from "@sunvale/plugins/login/oauth/dataModel";
import { EndPointData } from "@sunvale/plugins/login/oauth/endPointData";
import { signIn } from "@sunvale/plugins/login/plugin";
import { signedToken } from "@sunvale/plugins/login/testing/signIn";
import { nowInSeconds } from "@sunvale/plugins/plugin-utils/tokenTime";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { removeFeedsOfLastViewer } from "./viewersFeeds";

const EMAIL = "ann@example.com";

const service = await startDemoService({ port: 0 });
const LISTS = ["favourites", "begun"].map((name) => `${service.url}/lists/${name}`);

const countRequests = (path: string) =>
  service.requests.filter((request) => request.path.startsWith(path)).length;

/** Starts the app for a viewer whose token has ended since the last start. */
async function startWithEndedToken() {
  installHost(createMemoryHost({ os: "android", isTV: true }));
  const { dispatch, getState } = createOrvoStore();
  dispatch(merge({ layoutVersion: "v2" }));
  const { pipesEndpoints } = configurationFiles(service.url);
  loadAppContextData(dispatch, { pipesEndpoints });

  const at = (name: string) => ({ source: `${service.url}/api/app/${name}` });
  const model = await OAuthDataModel.dataModelWithData({
    endPointData: new EndPointData(
      at("device"),
      at("token"),
      at("refresh"),
      at("logout"),
      undefined,
      "sunvale-tv",
      "",
    ),
    namespace: loginFlowNamespaceFallback,
    river: { id: "sign-in", type: "login", data: { auth_provider: "oauth2" } },
  });
  const ended = nowInSeconds() - 10;
  const sub = createHash("sha256").update(EMAIL).digest("hex").slice(0, 16);
  service.signIns.refreshTokens.set("a", EMAIL);
  await model.saveLoginData({
    access_token: signedToken({ sub, exp: ended }),
    refresh_token: "a",
    refresh_date_unix_timestamp: ended,
  });

  const load = async (url: string) => {
    const feed = loadPipesData(url);
    await (feed && dispatch(feed));
    return getState().orvoPipes[url];
  };
  return { load, dispatch };
}

beforeEach(() => {
  // A busy machine must not use up the time that a renewal may take.
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  service.requests.length = 0;
});
afterEach(() => {
  vi.useRealTimers();
  service.faults.length = 0;
  service.signIns.tokenLife = 3600;
});

test("a viewer whose token has ended since the last start gets the feeds that need it", async () => {
  const { load, dispatch } = await startWithEndedToken();
  const feeds = Promise.all(LISTS.map(load));
  dispatch(setAppReady());
  await Promise.all([removeFeedsOfLastViewer(dispatch), signIn.run("active")]);
  for (const feed of await feeds)
    expect(feed).toMatchObject({ loading: false, data: { entry: [] } });
  expect(countRequests("/api/app/refresh")).toBe(1);
});

test("a feed that refuses the new token, too, is not requested a third time", async () => {
  const { load } = await startWithEndedToken();
  service.signIns.tokenLife = -1;
  const [url = ""] = LISTS;
  expect(statusOf((await load(url))?.error)).toBe(401);
  expect(countRequests("/lists/")).toBe(2);
});

test("while the sign-in server is silent, a feed that needs a new token fails soon, and may be requested again", async () => {
  const { load } = await startWithEndedToken();
  service.faults.push({ path: "/api/app/refresh", answer: "silent" });
  const [url = ""] = LISTS;
  const loading = load(url);
  while (countRequests("/api/app/refresh") === 0) await new Promise(setImmediate);
  await vi.advanceTimersByTimeAsync(5000);
  const failed = await loading;
  expect(failed).toMatchObject({ loading: false, data: null, error: expect.any(Error) });
  expect(kindOfFailure(failed?.error)).toBe("trouble");
});
