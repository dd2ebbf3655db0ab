import { Focusable } from "@sunvale/rendering/focus/Focusable";
import type { FocusElement } from "@sunvale/rendering/model";
import { createStage, FocusedContent, press } from "@sunvale/rendering/screens/testing/stage";
import { createRef } from "react";
import { expect, test } from "vitest";
import { render } from "vitest-browser-react";
import { Button } from "./Button";
import { ButtonColumn } from "./ButtonColumn";

const button = (id: string) => ({ id, styleKey: id, titleText: id, onPress() {} });

test.each([
  ["its button", false, ["account-in", "below"]],
  ["both buttons", button("out"), ["account-in", "account-out", "below"]],
] as const)("Down leads through %s to what stands below the account", async (_, second, way) => {
  const below = createRef<FocusElement>();
  const { Stage } = createStage();
  await render(
    <>
      <FocusedContent>
        {(focused) => (
          <ButtonColumn
            Button={Button}
            first={button("in")}
            focused={focused}
            groupId="account"
            parentFocus={{ nextFocusDown: below }}
            second={second}
            styles={{}}
          />
        )}
      </FocusedContent>
      <Focusable id="below" ref={below}>
        {() => null}
      </Focusable>
    </>,
    { wrapper: Stage },
  );
  const visited = [await press()];
  while (visited.length < way.length) visited.push(await press("down"));
  expect(visited).toEqual(way);
});
