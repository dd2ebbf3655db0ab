/*
 * Checks the container and player sizes for a phone, a docked strip and a tablet beside a sidebar.
 * The helper fills in an undocked inline film on the phone, so each case passes only what differs.
 */
import { expect, test } from "vitest";
import { frameSizes } from "./frameSizes";

const PHONE = { width: 400, height: 800 };
const TABLET = { width: 1000, height: 700 };
const sizes = (options: Partial<Parameters<typeof frameSizes>[0]>) =>
  frameSizes({
    area: PHONE,
    isInlineModal: true,
    isDocked: false,
    isTabletLandscape: false,
    sidebarWidth: "35%",
    ...options,
  });

test("a film above its details keeps its shape, also in the strip that it is docked in", () => {
  expect(sizes({})).toEqual({
    container: { width: 400, height: 235 },
    player: { width: 400, height: 225 },
  });
  const strip = { width: 400, height: 60 };
  expect(sizes({ area: strip, isDocked: true })).toEqual({
    container: strip,
    player: { width: expect.closeTo(106.67), height: 60 },
  });
  // At full width the picture would be 450 high, but 400 - 10 leaves 390, and the bar's 10 brings
  // the container back to 400.
  const lying = { width: 800, height: 400 };
  expect(sizes({ area: lying }).container).toEqual(lying);
  expect(sizes({ isInlineModal: false })).toEqual({ container: PHONE, player: PHONE });
});

test.each([
  ["35%", 650],
  ["300", 700],
  [300, 700],
  ["", 1000],
  ["wide", 650],
  ["wide%", 650],
  [undefined, 650],
])("beside a sidebar of %j a film is %d wide", (sidebarWidth, width) => {
  // An empty width counts as 0 points and leaves all 1000, while text that is no number falls back
  // to 65 percent.
  const { player } = sizes({ area: TABLET, isTabletLandscape: true, sidebarWidth });
  expect(player).toEqual({ width, height: (width / 16) * 9 });
});
