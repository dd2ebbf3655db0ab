/*
 * Checks in a real browser, where texts have measurable widths, that a text shrinks to its frame,
 * grows back for shorter content, and wraps once the smallest size is reached.
 */
import { expect, test } from "vitest";
import { render } from "vitest-browser-react";
import { FittingText } from "./FittingText";

test("shows all letters, as large as their frame allows", async () => {
  const draw = (code: string, width: number) => (
    <div style={{ display: "flex", flexDirection: "column", alignItems: "flex-start", width }}>
      <FittingText style={{ fontSize: 40 }}>{code}</FittingText>
    </div>
  );
  const view = await render(draw("BCDF-GHJK-LMNP", 200));
  const look = () => {
    const text = view.getByText(/^BCDF/).element();
    const { width } = text.getBoundingClientRect();
    const isWhole = text.scrollWidth <= text.clientWidth && width <= 200;
    return { isWhole, size: Number.parseFloat(getComputedStyle(text).fontSize) };
  };
  // A precision of -1 allows a difference of less than 5, so sizes between 18 and 28 pass and the
  // exact font does not matter.
  expect(look()).toEqual({ isWhole: true, size: expect.closeTo(23, -1) });
  await view.rerender(draw("BCDF", 200));
  // The short code must return to 40, so the reduced size may not survive a new render.
  expect(look()).toEqual({ isWhole: true, size: 40 });
});

test("breaks an address that is still too long at the smallest size", async () => {
  const address = "accounts.sunvale.example/activate";
  const view = await render(
    <div style={{ display: "flex", flexDirection: "column", width: 200 }}>
      <FittingText minimumFontScale={0.7} style={{ fontSize: 40, lineHeight: 40 }}>
        {address}
      </FittingText>
    </div>,
  );
  const text = view.getByText(address).element();
  // The smallest size is 40 × 0.7 = 28.
  expect(getComputedStyle(text).fontSize).toBe("28px");
  expect(text.scrollWidth).toBeLessThanOrEqual(200);
  expect(text.clientHeight).toBeGreaterThan(80);
});
