/*
 * Draws NetworkStatusProvider in a browser on a memory host and checks what components and plugins
 * learn when the network changes. The test calls show, changes the network through the host, and
 * waits for the text of Flag before it goes on. The last test draws nothing and checks
 * networkStatusReady alone.
 */
import { createOrvoStore } from "@sunvale/foundation/createStore";
import { useConnectionInfo } from "@sunvale/foundation/network/connection";
import { loadAppContextData } from "@sunvale/foundation/store/configuration";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { Text } from "react-native";
import { Provider } from "react-redux";
import { afterEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { NetworkStatusProvider } from "./NetworkStatusProvider";
import { networkStatusReady } from "./networkStatusReady";

afterEach(() => vi.useRealTimers());

const OFFLINE = { type: "none", isConnected: false, isInternetReachable: false };
const Flag = () => <Text>{useConnectionInfo(true) ? "online" : "offline"}</Text>;

/**
 * The host and the plugins must be in place before the render, because the provider subscribes to
 * the host when it mounts and reads the plugins' hooks once. The returned array goes on filling as
 * hooks are called.
 */
async function show(host: ReturnType<typeof createMemoryHost>) {
  installHost(host);
  const calls: unknown[] = [];
  const note = (name: string) => () => calls.push(name);
  const networkHooks = {
    onConnectionLost: note("lost"),
    onConnectionRestored: note("restored"),
    // Notes the type itself, so the list mixes names of hooks with types of connection.
    onConnectionTypeChanged: (type: string) => calls.push(type),
  };
  const store = createOrvoStore();
  const plugin = { name: "", identifier: "", type: "general", module: { networkHooks } };
  loadAppContextData(store.dispatch, { plugins: [plugin] });
  await render(
    <Provider store={store}>
      <NetworkStatusProvider>
        <Flag />
      </NetworkStatusProvider>
    </Provider>,
  );
  return calls;
}

test("plugins hear that the network goes and comes back", async () => {
  const host = createMemoryHost({ os: "android", isTV: false });
  const calls = await show(host);
  await expect.element(page.getByText("online")).toBeVisible();
  host.connect(OFFLINE);
  await expect.element(page.getByText("offline")).toBeVisible();
  host.connect({ type: "cellular", isConnected: true, isInternetReachable: true });
  await expect.element(page.getByText("online")).toBeVisible();
  // "wifi" is the first report of the memory host. No "restored" precedes it, since the provider
  // starts as online. Each later change gives the loss or return first, then the type.
  expect(calls).toEqual(["wifi", "lost", "none", "restored", "cellular"]);
});

test("a Samsung TV knows better than its browser whether it is online", async () => {
  let report = (_: unknown) => {};
  const host = {
    ...createMemoryHost({ os: "samsung_tv", isTV: true }),
    tizenNetwork: {
      NetworkState: { GATEWAY_DISCONNECTED: 1, GATEWAY_CONNECTED: 2, LAN_CABLE_DETACHED: 3 },
      // Keeps the listener, so that the test can play the television and send states by their
      // number.
      addNetworkStateChangeListener(listener: typeof report) {
        report = listener;
        return 7;
      },
      removeNetworkStateChangeListener: vi.fn(),
    },
  };
  await show(host);
  host.connect(OFFLINE);
  await expect.element(page.getByText("offline")).toBeVisible();
  // 2 is GATEWAY_CONNECTED in the table above. The host's report still says offline, so the
  // television's own word decides; 3, a detached cable, turns it back.
  report(2);
  await expect.element(page.getByText("online")).toBeVisible();
  report(3);
  await expect.element(page.getByText("offline")).toBeVisible();
});

test("a phone starts with a known network, or after five seconds without", async () => {
  const host = createMemoryHost({ os: "android", isTV: false });
  installHost(host);
  host.connect(OFFLINE);
  // Being offline is a usable answer too: the start waits for knowledge, not for a connection.
  expect(await networkStatusReady()).toMatchObject(OFFLINE);

  vi.useFakeTimers();
  // A null isConnected is no usable report, so only the time limit ends the wait, with undefined.
  host.connect({ isConnected: null });
  const start = networkStatusReady();
  await vi.advanceTimersByTimeAsync(5000);
  expect(await start).toBeUndefined();
});
