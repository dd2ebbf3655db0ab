/*
 * Renders the phone's info cell in a real browser and measures where its heading and its button's
 * label end up. Each case makes one of the two texts far too long for the width, and the same
 * three checks apply to both.
 */
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { CellStage } from "@sunvale/rendering/cells/testing/cellStage";
import { expect, test } from "vitest";
import { render } from "vitest-browser-react";
import { cellInfo } from "./plugin";

// The long heading has spaces where it can wrap; the long label is one word of 63 letters, which
// offers no such place.
test.each([
  ["heading leaves its button", { title: "Films that nobody has ".repeat(5), More: "More" }],
  [
    "label leaves its heading",
    { title: "New on Sunvale", More: "Donaudampfschifffahrt".repeat(3) },
  ],
])("a long %s on a phone", async (_, { title, More }) => {
  // The host has to be in place before the cell is made, so that the cell finds a phone when it
  // asks for the platform.
  installHost(createMemoryHost({ os: "android", isTV: false }));
  const component = { id: "header", component_type: "group-info-kf", styles: {} };
  // Plugins that draw a heading themselves pass no theme.
  function Heading() {
    const Cell = cellInfo({ component, styles: {}, cellStyles: {}, isRTL: false });
    return <Cell item={{ id: "feed", title, More }} state="default" />;
  }
  const { container, getByText } = await render(
    <CellStage>
      <div style={{ width: 320, display: "flex" }}>
        <Heading />
      </div>
    </CellStage>,
  );
  const { left } = container.getBoundingClientRect();
  // The repeated title ends in a space, so the texts are trimmed before they are looked up.
  const [heading, label] = [title, More].map((text) =>
    getByText(text.trim()).element().getBoundingClientRect(),
  );
  expect(heading?.width).toBeGreaterThan(150);
  // The label must start at or after the heading's right edge, which rules out an overlap.
  expect(label?.left).toBeGreaterThanOrEqual(heading?.right ?? 0);
  // Measured from the container's left edge, since the row of 320 pixels need not start at 0 in
  // the window.
  expect(label?.right).toBeLessThan(left + 320);
});
