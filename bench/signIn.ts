/*
 * Saves a login on an in-memory host and then runs the same background check twice, counting the
 * storage calls and the time of each run. The second run shows what is left to read once the first
 * has finished.
 */
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { runInBackground } from "@sunvale/plugins/login/background";
import { OAuthDataModel } from "@sunvale/plugins/login/oauth/dataModel";
import { EndPointData } from "@sunvale/plugins/login/oauth/endPointData";
import { countStorageCalls } from "./countedStorage";

const PROVIDER = "oauth2";

/**
 * The storage calls before a film that requires a sign-in, for a viewer who is signed in. Each call is slow on
 * native hosts.
 */
export async function measureSignedInCheck() {
  const host = createMemoryHost({ os: "android", isTV: true });
  installHost(host);
  const model = new OAuthDataModel({
    endPointData: EndPointData.endPointDataWithData({ clientId: "sunvale-tv" }),
    namespace: "kiteframe-login-flow",
    deviceId: "television",
    authProvider: PROVIDER,
  });
  await model.saveLoginData({
    access_token: "token",
    refresh_token: "token",
    deviceId: model.deviceId,
    expires_in: 3600,
    refresh_date_unix_timestamp: Date.now(),
  });

  // Counting starts after the login is saved, so those writes are left out.
  const calls = countStorageCalls(host);
  const check = async () => {
    calls.count = 0;
    const start = performance.now();
    // Turns the callbacks into a promise. Being asked to sign in rejects it, so the benchmark
    // fails rather than measure the wrong path.
    await new Promise<void>((resolve, reject) => {
      const film = { id: "film", extensions: { requires_authentication: true } };
      const screen = { screen_id: "sign-in", data: { auth_provider: PROVIDER } };
      const ask = () => reject(new Error("The viewer is asked to sign in"));
      runInBackground(film, () => resolve(), screen, ask);
    });
    return { storageCalls: calls.count, milliseconds: performance.now() - start };
  };
  // The properties are evaluated in order, so the first check has ended before the later one
  // resets the shared counter.
  return { first: await check(), later: await check() };
}
