/*
 * Drives `RiverDrum` through its ref in a real browser and reads the transform from the page's
 * element, where sliding to 300 appears as -300px.
 */
import { createRef } from "react";
import { expect, it } from "vitest";
import { render } from "vitest-browser-react";
import type { SlidingHandle } from "../../focus/track/sliding";
import { createStage } from "../testing/stage";
import { RiverDrum } from "./RiverDrum";

it("a jump cancels the move that an earlier key has started", async () => {
  const drum = createRef<SlidingHandle>();
  const { Stage } = createStage({ os: "samsung_tv" });
  await render(
    <RiverDrum horizontal={false} isRTL={false} ref={drum} style={null}>
      {null}
    </RiverDrum>,
    { wrapper: Stage },
  );
  const style = () => document.getElementById("riverDrum")?.style;
  drum.current?.slideTo(300, true);
  await expect.poll(() => style()?.transform).toBe("translate3d(0px, -300px, 0px)");
  expect(style()?.transition).toContain("400ms");
  // The move to 500 is not awaited, so it may still be under way when the jump to 100 follows.
  drum.current?.slideTo(500, true);
  drum.current?.slideTo(100, false);
  // Gives a leftover move time to overwrite the jump; the position must still be -100px
  // afterwards.
  await new Promise((resolve) => setTimeout(resolve, 100));
  expect(style()?.transform).toBe("translate3d(0px, -100px, 0px)");
  expect(style()?.transition).toContain("none");
});

it("moves in the frame in which its content grows", async () => {
  const drum = createRef<SlidingHandle>();
  const { Stage } = createStage({ os: "samsung_tv" });
  // A resize slides the drum by the content's new height, so the transform tells which size it has
  // handled.
  const draw = (height: number) => (
    <RiverDrum
      horizontal={false}
      isRTL={false}
      onResize={() => drum.current?.slideTo(height, false)}
      ref={drum}
      style={null}
    >
      <div style={{ height }} />
    </RiverDrum>
  );
  const { rerender } = await render(draw(100), { wrapper: Stage });
  const painted: (string | undefined)[] = [];
  // The page calls its observers in the order in which they were made, and paints after the last one.
  const last = new ResizeObserver(() => {
    painted.push(document.getElementById("riverDrum")?.style.transform);
  });
  const content: unknown = drum.current?.view;
  if (content instanceof HTMLElement) last.observe(content);
  // An observer reports once when it starts to observe, which gives the first record.
  await expect.poll(() => painted).toEqual(["translate3d(0px, -100px, 0px)"]);
  await rerender(draw(500));
  // The second record would still hold -100px if the drum moved only in a later frame.
  await expect.poll(() => painted[1]).toBe("translate3d(0px, -500px, 0px)");
  last.disconnect();
});
