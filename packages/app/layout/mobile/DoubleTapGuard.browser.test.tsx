import type { Navigator } from "@sunvale/foundation/navigation/model";
import { NavigationContext, useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { createStage } from "@sunvale/rendering/screens/testing/stage";
import type { ReactNode } from "react";
import { expect, test } from "vitest";
import { render } from "vitest-browser-react";
import { DoubleTapGuard } from "./DoubleTapGuard";

const At = ({ change, children }: { change: Partial<Navigator>; children: ReactNode }) => (
  <NavigationContext value={{ ...useNavigation(), ...change }}>{children}</NavigationContext>
);

/** Returns whether the page may treat the touch as a click. */
function touch(target: Element, pageX: number, time: number): boolean {
  const changedTouches = [new Touch({ identifier: 1, target, pageX, pageY: 100 })];
  const [, isClick] = ["touchstart", "touchend"].map((type) => {
    const touches = type === "touchstart" ? changedTouches : [];
    const options = { bubbles: true, cancelable: true, touches, changedTouches };
    const event = new TouchEvent(type, options);
    Object.defineProperty(event, "timeStamp", { value: time });
    return target.dispatchEvent(event);
  });
  return isClick === true;
}

test.each<[string, Partial<Navigator>, [number, number], boolean]>([
  ["not meant for the screen that the first one opened", { key: "next" }, [110, 1300], false],
  ["meant for the same screen", {}, [110, 1300], true],
  ["one of its own elsewhere", { key: "next" }, [300, 1300], true],
  ["one of its own a little later", { key: "next" }, [110, 1900], true],
])("a second tap is %s", async (_, change, [x, time], isMeant) => {
  const { Stage } = createStage({ isTV: false, navigator: { key: "first" } });
  const draw = (shown: Partial<Navigator>) => (
    <Stage>
      <At change={shown}>
        <DoubleTapGuard>
          <p>cell</p>
        </DoubleTapGuard>
      </At>
    </Stage>
  );
  const view = await render(draw({}));
  const cell = view.getByText("cell").element();
  expect(touch(cell, 100, 1000)).toBe(true);
  await view.rerender(draw(change));
  expect(touch(cell, x, time)).toBe(isMeant);
});
