import { createOrvoStore } from "@sunvale/foundation/createStore";
import type { RunningHook } from "@sunvale/foundation/navigation/hookModel";
import { ContextKeysManager } from "@sunvale/foundation/storage/contextKeysManager";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { createStage, press } from "@sunvale/rendering/screens/testing/stage";
import { afterEach, expect, test, vi } from "vitest";
import { render } from "vitest-browser-react";
import { StartupHook } from "./StartupHook";

afterEach(() => vi.unstubAllGlobals());

const read = (namespace: string, key: string) =>
  ContextKeysManager.instance.getKey({ namespace, key });

const configuration = {
  extra_context_keys: JSON.stringify({
    shop: { region: "$&north", tier: "gold", viewer: "dana+tv@a.example", more: "kids=1&v=2" },
  }),
  remote_url:
    "https://keys.example/v=2/{{ctx/shop.region}}?viewer={{ctx/shop.tier}}:{{ctx/shop.viewer}}&{{ctx/shop.more}}",
};

async function runHook(os: string, given: object, answer: () => Response) {
  installHost(createMemoryHost({ os, isTV: true }));
  createOrvoStore();
  const fetched = vi.fn(async (_url: string) => answer());
  vi.stubGlobal("fetch", fetched);
  const callback = vi.fn();
  const hookPlugin = { call_type: "startup" } as unknown as RunningHook;
  const payload = { id: "home" };
  await render(
    <StartupHook
      callback={callback}
      configuration={given}
      hookPlugin={hookPlugin}
      payload={payload}
    />,
  );
  await expect.poll(() => callback).toHaveBeenCalledExactlyOnceWith({ success: true, payload });
  return fetched.mock.calls.map(([url]) => url);
}

test("a web TV sets the configured keys, then those that a service answers", async () => {
  const answer = () => Response.json({ storage_keys: { shop: { tier: "platinum" } } });
  const urls = await runHook("samsung_tv", configuration, answer);
  const query = "viewer=gold:dana%2Btv%40a.example&kids=1&v=2";
  expect(urls).toEqual([`https://keys.example/v=2/$&north?${query}`]);
  expect(await read("shop", "region")).toBe("$&north");
  expect(await read("shop", "tier")).toBe("platinum");
});

test.each([
  ["the service fails", configuration],
  ["the keys are no JSON", { ...configuration, extra_context_keys: "{" }],
])("the app starts although %s", async (_, given) => {
  const urls = await runHook("samsung_tv", given, () => new Response("", { status: 500 }));
  expect(urls).toHaveLength(1);
});

test("the remote dismisses the error of a hook that runs before a screen", async () => {
  const { Stage } = createStage({ os: "samsung_tv" });
  const callback = vi.fn();
  const hookPlugin = { call_type: "screen" } as unknown as RunningHook;
  const hook = (focused: boolean) => (
    <StartupHook
      callback={callback}
      configuration={{}}
      focused={focused}
      hookPlugin={hookPlugin}
      payload="home"
    />
  );
  const view = await render(hook(false), { wrapper: Stage });
  await view.rerender(hook(true));
  await press("enter");
  expect(callback).toHaveBeenCalledExactlyOnceWith({ success: false, payload: "home" });
});

test("other devices start at once", async () => {
  expect(await runHook("android", configuration, () => Response.json({}))).toEqual([]);
  expect(await read("shop", "tier")).toBeNull();
});
