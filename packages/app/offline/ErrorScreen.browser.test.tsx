import { createStage } from "@sunvale/rendering/screens/testing/stage";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { ErrorScreen } from "./ErrorScreen";

test.each([
  ["leads home", null, 1, []],
  ["leaves the app when it stands in place of home", "error", 0, ["moveAppToBackground"]],
] as const)("Back %s", async (_, inPlaceOfHome, home, told) => {
  const { Stage, navigator, host } = createStage({ navigator: { inPlaceOfHome } });
  await render(<ErrorScreen />, { wrapper: Stage });
  host.events.send("onTvKeyDown", { keyCode: 4, repeat: 0 });
  expect(navigator.goHome).toHaveBeenCalledTimes(home);
  expect(host.sentEvents.map(({ name }) => name)).toEqual(told);
});

test.each([
  { isCodeMissing: true, isAnswered: true, home: 0 },
  { isCodeMissing: true, isAnswered: false, home: 1 },
  { isCodeMissing: false, isAnswered: true, home: 1 },
])("missing code is loaded with the page, if that can be had: %o", async (row) => {
  const { Stage, navigator, host } = createStage();
  const restart = vi.fn(async () => row.isAnswered);
  Object.assign(host, { restart });
  await render(<ErrorScreen isCodeMissing={row.isCodeMissing} />, { wrapper: Stage });
  await page.getByText("Go home").click();
  await expect.poll(() => restart.mock.calls.length).toBe(row.isCodeMissing ? 1 : 0);
  await expect.poll(() => navigator.goHome.mock.calls.length).toBe(row.home);
  expect(navigator.closeVideoModal).toHaveBeenCalledTimes(row.home);
});

test("texts that need more than a line do not lie over each other", async () => {
  const { Stage } = createStage({ isTV: false });
  const [title, message] = [
    "A title that is wider than the screen",
    "A message that is even wider",
  ];
  await render(<ErrorScreen message={message.repeat(3)} title={title} />, { wrapper: Stage });
  for (const text of [title, message]) {
    const { scrollHeight, clientHeight } = page.getByText(text).element();
    expect(scrollHeight).toBe(clientHeight);
  }
});
