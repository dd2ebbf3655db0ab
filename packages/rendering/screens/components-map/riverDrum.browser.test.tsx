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
  drum.current?.slideTo(500, true);
  drum.current?.slideTo(100, false);
  await new Promise((resolve) => setTimeout(resolve, 100));
  expect(style()?.transform).toBe("translate3d(0px, -100px, 0px)");
  expect(style()?.transition).toContain("none");
});
