import type { Page } from "playwright";
import { expect, test } from "vitest";
import { deviceOpener } from "./device";

const open = deviceOpener();

const pageOf = (page: Page) => page.frameLocator("iframe");

test("a page of the service opens from the drawer, speaks the viewer's language and leads on in the app", async () => {
  const device = await open("ios", { language: "he" }, { notch: true });
  const { page, tap, back, screenshot, errors } = device;
  await tap("קטלוג");
  await tap(page.getByTestId("nav_bar_left_icon"));
  await tap("על סאנווייל");
  await pageOf(page).getByRole("heading", { name: "על סאנווייל" }).waitFor();
  await screenshot("phone-web-page");

  await tap(pageOf(page).getByText("לרשימה שלי"));
  await page.getByText("כאן יופיע כל מה שסימנת בלב").waitFor();
  await back();
  await pageOf(page).getByText("חזרה לאפליקציה").tap();
  await expect.poll(() => page.locator("iframe").count()).toBe(0);
  expect(errors).toEqual([]);
});
