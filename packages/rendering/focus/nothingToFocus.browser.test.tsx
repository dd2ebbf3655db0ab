/*
 * Puts a menu above an area whose content turns into an empty list, and checks that the focus ends
 * on the menu both when the list appears and when the area is given the focus later.
 */
import { useRef } from "react";
import { expect, test } from "vitest";
import { render } from "vitest-browser-react";
import type { FocusElement } from "../model";
import { createStage, focusedId, press } from "../screens/testing/stage";
import { Focusable } from "./Focusable";
import { focusManager } from "./focusManager";
import { useNothingToFocus } from "./nothingToFocus";

function EmptyList() {
  useNothingToFocus();
  return <p>Nothing here yet</p>;
}

test("the focus stays in the menu above an empty list, and goes there when it was given to the list", async () => {
  const content = { current: null as FocusElement | null };
  function Screen({ isEmpty }: { isEmpty: boolean }) {
    const menu = useRef<FocusElement>(null);
    return (
      <>
        <Focusable id="menu" nextFocusDown={content} ref={menu}>
          {() => null}
        </Focusable>
        <Focusable id="content" isArea nextFocusUp={menu} ref={content}>
          {() => isEmpty && <EmptyList />}
        </Focusable>
      </>
    );
  }
  const { Stage } = createStage();
  const view = await render(<Screen isEmpty={false} />, { wrapper: Stage });
  focusManager.setFocus(content);
  expect(focusedId()).toBe("content");
  // The area already has the focus when the list mounts, so the hook's first check in its layout
  // effect moves it.
  await view.rerender(<Screen isEmpty />);
  expect(focusedId()).toBe("menu");
  expect(await press("down")).toBe("menu");
  // Now the list is mounted, and the hook reacts through its subscription to the manager.
  focusManager.setFocus(content);
  expect(focusedId()).toBe("menu");
});
