import { expect, test } from "vitest";
import { deviceOpener } from "./device";

const open = deviceOpener();

test("tabs and drawer lead through the app, from the side where reading starts", async () => {
  const device = await open("ios", { language: "he" }, { notch: true });
  const { page, tap, errors, screenshot } = device;
  const tabs = page.getByRole("tablist");
  await tap(tabs.getByText("קטלוג"));
  await tap(page.getByTestId("nav_bar_left_icon"));

  // The drawer is below the status bar and the app's bar.
  const drawer = page.getByTestId("side-menu").getByRole("menu");
  await expect.poll(() => drawer.boundingBox()).toEqual({ x: 120, y: 88, width: 270, height: 756 });
  await screenshot("phone-drawer");

  await tap(page.getByRole("menuitem", { name: "בית" }));
  await expect.poll(() => tabs.getByRole("tab", { selected: true }).textContent()).toBe("בית");
  expect(errors).toEqual([]);
});
