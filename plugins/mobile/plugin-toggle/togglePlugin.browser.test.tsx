/*
 * Runs the toggle in a browser against a memory host, from the first status through the dialog to
 * the switched plugin. The tests share a helper that renders the component and answers the dialog
 * by the text of a button, so they depend on the default English texts.
 */
import { createStage } from "@sunvale/rendering/screens/testing/stage";
import { expect, test, vi } from "vitest";
import { render } from "vitest-browser-react";
import { TogglePlugin } from "./TogglePlugin";

const TOGGLE = {
  id: "toggle",
  component_type: "kiteframe-toggle-plugin-lifecycle",
  data: { plugin_identifier: "push" },
  styles: { toggle_background_color: "#80FF0000", toggle_hint_title_color: "#FF112233" },
};

async function openToggle() {
  const { Stage, host } = createStage({ os: "ios", isTV: false });
  const onLoadFinished = vi.fn();
  const view = await render(
    <TogglePlugin component={TOGGLE} componentIndex={0} onLoadFinished={onLoadFinished} />,
    { wrapper: Stage },
  );
  expect(onLoadFinished).toHaveBeenCalledOnce();
  /** Presses the button, then an answer in the dialog. */
  const answer = async (text: string) => {
    await view.getByText(/^Push the button/).click();
    // The host records its dialogs, so the last one belongs to the press just made. A button
    // without `onPress`, such as "Cancel", does nothing here.
    const asked = host.alerts.at(-1);
    asked?.buttons.find((button) => button.text === text)?.onPress?.();
    return asked;
  };
  return { view, host, answer };
}

test("a plugin is switched once the viewer has confirmed it", async () => {
  const { view, host, answer } = await openToggle();
  await expect.element(view.getByText("Plugin enabled")).toBeVisible();
  expect(await answer("Cancel")).toMatchObject({
    title: "Warning!",
    message: "Do you really want to disable plugin?",
    options: { cancelable: false },
  });
  expect(await host.pluginsManager?.isPluginEnabled?.("push")).toBe(true);
  await answer("Yes");
  await expect.element(view.getByText("Plugin disabled")).toBeVisible();
  expect(await host.pluginsManager?.isPluginEnabled?.("push")).toBe(false);
  expect((await answer("Yes"))?.message).toBe("Do you really want to enable plugin?");
  await expect.element(view.getByText("Plugin enabled")).toBeVisible();
});

test("its colours have their opacity first", async () => {
  const { view } = await openToggle();
  const hint = view.getByText(/^Push the button/);
  // The hint's FF112233 is opaque: 11, 22 and 33 are 17, 34 and 51. The button's 80FF0000 has the
  // opacity 80, which is 128 of 255 or about 0.5, before its red.
  await expect.element(hint).toHaveStyle({ color: "rgb(17, 34, 51)" });
  const button = hint.element().closest("[tabindex]");
  expect(button && getComputedStyle(button).backgroundColor).toBe("rgba(255, 0, 0, 0.5)");
});

test("a host that refuses leaves the plugin as it is", async () => {
  const { view, host, answer } = await openToggle();
  // Changed in place after rendering; this works because the bridge asks for the manager at each
  // call.
  Object.assign(host.pluginsManager ?? {}, { disablePlugin: () => Promise.reject(new Error()) });
  await answer("Yes");
  // A refusal changes nothing visible, so without this pause the check could pass before the
  // rejection was handled.
  await new Promise((resolve) => setTimeout(resolve, 50));
  await expect.element(view.getByText("Plugin enabled")).toBeVisible();
});
