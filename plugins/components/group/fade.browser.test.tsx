/*
 * Checks that useFadeOutWhenBlurred hides a group only if its rule is on and the focus leaves it
 * downwards. A small component connects the hook to a FadingView, and the test calls the hook's
 * handlers itself.
 */
import { FadingView } from "@sunvale/rendering/views/FadingView";
import { expect, it } from "vitest";
import { render } from "vitest-browser-react";
import { useFadeOutWhenBlurred } from "./useFadeOutWhenBlurred";

it.each([
  ["that fades", true, false],
  ["of any other kind", undefined, true],
])("a group %s is seen while the focus is below it: %s -> %s", async (_, fades, staysSeen) => {
  // Assigned on each render, so the calls below use the handlers of the latest one.
  let fade: ReturnType<typeof useFadeOutWhenBlurred> | undefined;
  const group = {
    id: "films",
    component_type: "group-kf",
    rules: { fade_out_when_blurred: fades },
  };
  function Group() {
    fade = useFadeOutWhenBlurred(group, { duration: 20 });
    return (
      <FadingView duration={fade.duration} opacity={fade.opacity} style={{ height: 10 }}>
        <span>Films</span>
      </FadingView>
    );
  }
  const view = await render(<Group />);
  const isSeen = () => view.getByText("Films").element().checkVisibility({ checkOpacity: true });
  fade?.hasLostFocus(undefined, { value: "up" });
  // Leaving upwards must not hide the group, whatever its rule says.
  expect(isSeen()).toBe(true);
  fade?.hasLostFocus(undefined, { value: "down" });
  // Polled because the fade takes its 20 milliseconds.
  await expect.poll(isSeen).toBe(staysSeen);
  fade?.willReceiveFocus();
  await expect.poll(isSeen).toBe(true);
});
