import { exportPlugin } from "@sunvale/foundation/plugins/pluginTypes";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { provideAround } from "@sunvale/rendering/actions/provideAround";
import { Fragment, type ReactNode } from "react";
import { Text } from "react-native";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { createKiteframeApp } from "../creation/createKiteframeApp";
import { createOrvoApp } from "../creation/createOrvoApp";

const fail = () => {
  throw new Error("The plugin is not configured");
};

const Hearts = ({ children }: { children?: ReactNode }) => (
  <>
    <Text>hearts</Text>
    {children}
  </>
);

const HEARTS = {
  actionName: "hearts",
  contextProvider: provideAround(Hearts),
  useScreenHook: vi.fn(),
};

test.each([
  ["action", { actionName: "broken", contextProvider: fail }],
  ["provider", { actionName: "broken", contextProvider: provideAround(fail) }],
  ["screen hook", { useScreenHook: fail }],
  ["network hook", { networkHooks: { onConnectionTypeChanged: fail } }],
  ["theme", { isTheme: true, id: "broken", getProps: fail }],
])("a plugin's %s that fails costs the app nothing else", async (_role, failing) => {
  installHost(createMemoryHost({ os: "android", isTV: true }));
  HEARTS.useScreenHook.mockClear();
  const App = createOrvoApp({
    plugins: [
      exportPlugin("failing", failing, "general", "failing"),
      exportPlugin("hearts", HEARTS, "general", "hearts"),
    ],
    OrvoApp: createKiteframeApp({
      Layout: () => <Text>first screen</Text>,
      SplashLoader: Fragment,
    }),
  });
  await render(<App />);
  await expect.element(page.getByText("first screen")).toBeVisible();
  await expect.element(page.getByText("hearts")).toBeVisible();
  expect(HEARTS.useScreenHook).toHaveBeenCalled();
});
