import { createStage } from "@sunvale/rendering/screens/testing/stage";
import { afterEach, expect, test, vi } from "vitest";
import { userEvent } from "vitest/browser";
import { render } from "vitest-browser-react";
import { BarView } from "./BarView";

const IMAGE = "data:image/gif;base64,R0lGODlhAQABAAAAACw=";
const left = (element: Element | undefined) => element?.getBoundingClientRect().left ?? Number.NaN;

afterEach(() => {
  document.dir = "ltr";
});

test.each(["en", "he"] as const)(
  "the bar's buttons stand where %s expects them",
  async (language) => {
    const { Stage } = createStage({ language, isTV: false });
    document.dir = language === "he" ? "rtl" : "ltr";
    const backHandler = vi.fn();
    const closeHandler = vi.fn();
    const screenStyles = { back_button_image: IMAGE, close_button_image: IMAGE };
    const { container } = await render(
      <Stage>
        <BarView
          barState={{ backHandler, closeHandler, title: "Terms" }}
          screenStyles={screenStyles}
        />
      </Stage>,
    );
    const [back, close] = container.querySelectorAll("[tabindex]");
    expect(left(back) < left(close)).toBe(language === "en");
    if (back) await userEvent.click(back);
    expect([backHandler.mock.calls.length, closeHandler.mock.calls.length]).toEqual([1, 0]);
  },
);
