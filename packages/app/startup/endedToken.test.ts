import { createHash } from "node:crypto";
import { configurationFiles } from "@sunvale/config/service/service";
import { startDemoService } from "@sunvale/demo/service";
import { createOrvoStore } from "@sunvale/foundation/createStore";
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
import { expect, test } from "vitest";
import { removeFeedsOfLastViewer } from "./viewersFeeds";

const EMAIL = "ann@example.com";

test("a viewer whose token has ended since the last start gets the feeds that need it", async () => {
  const service = await startDemoService({ port: 0 });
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

  const url = `${service.url}/lists/favourites`;
  const feed = loadPipesData(url);
  dispatch(setAppReady());
  await Promise.all([
    feed && dispatch(feed),
    removeFeedsOfLastViewer(dispatch),
    signIn.run("active"),
  ]);
  expect(getState().orvoPipes[url]).toMatchObject({ loading: false, data: { entry: [] } });
  const paths = service.requests.map(({ path }) => path);
  expect(paths.filter((path) => path === "/api/app/refresh")).toHaveLength(1);
});
