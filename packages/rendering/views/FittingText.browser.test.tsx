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
  expect(look()).toEqual({ isWhole: true, size: expect.closeTo(23, -1) });
  await view.rerender(draw("BCDF", 200));
  expect(look()).toEqual({ isWhole: true, size: 40 });
});
