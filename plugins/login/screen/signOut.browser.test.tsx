import { Focusable } from "@sunvale/rendering/focus/Focusable";
import { focusManager } from "@sunvale/rendering/focus/focusManager";
import type { FocusElement } from "@sunvale/rendering/model";
import { createStage, focusedId, press } from "@sunvale/rendering/screens/testing/stage";
import { createRef } from "react";
import { expect, test } from "vitest";
import { render } from "vitest-browser-react";
import { SignOutScreen } from "./SignOutScreen";

test.each([
  ["en", "left", "right"],
  ["he", "right", "left"],
] as const)(
  "the question before a sign-out begins with Cancel, also for a viewer who comes back to it, in %s",
  async (language, before, after) => {
    const [menu, beside, content] = [1, 2, 3].map(() => createRef<FocusElement>());
    const { Stage } = createStage({ language });
    await render(
      <>
        <Focusable id="menu" nextFocusDown={content} ref={menu}>
          {() => null}
        </Focusable>
        <Focusable id="beside" nextFocusRight={content} ref={beside}>
          {() => null}
        </Focusable>
        <Focusable id="content" nextFocusLeft={beside} nextFocusUp={menu} ref={content}>
          {(focused, parentFocus) => (
            <SignOutScreen
              focused={focused}
              isPrehook={false}
              onCancel={() => {}}
              onLogout={() => {}}
              parentFocus={parentFocus}
              screenLocalizations={{}}
              screenStyles={{}}
            />
          )}
        </Focusable>
      </>,
      { wrapper: Stage },
    );
    expect(focusedId()).toBe("cancel-sign-out-button");
    expect(await press("down")).toBe("sign-out-button");
    expect(await press("up", "up")).toBe("menu");
    expect(await press("down")).toBe("cancel-sign-out-button");
    expect(await press(after)).toBe("cancel-sign-out-button");
    expect(await press(before)).toBe("beside");
    expect(await press(after)).toBe("cancel-sign-out-button");
    focusManager.resetFocus();
  },
);
