import { createStage } from "@sunvale/rendering/screens/testing/stage";
import { expect, test } from "vitest";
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
