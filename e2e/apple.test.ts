/*
 * Checks that the focus on an Apple TV returns to a row that has scrolled away. `SystemFocus`
 * moves it on the device's views, and the device reports which title has it.
 */
import { expect, test } from "vitest";
import { nativeDevices, TELEVISION } from "./native/device";
import { SystemFocus } from "./native/systemFocus";

const { start } = nativeDevices("ios");

test("Up on an Apple TV leads to the row above, which has left the screen", async () => {
  const device = await start(TELEVISION);
  const focus = new SystemFocus(device.views);
  await device.see("Trending now");
  await device.walkTo("The Elephant Next Door", () => focus.move("down"));
  await device.walkTo("The Owl Protocol", () => focus.move("down"));
  focus.move("up");
  await expect.poll(device.focused).toContain("The Elephant Next Door");
});
