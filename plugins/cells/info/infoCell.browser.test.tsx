import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { CellStage } from "@sunvale/rendering/cells/testing/cellStage";
import { expect, test } from "vitest";
import { render } from "vitest-browser-react";
import { cellInfo } from "./plugin";

test("a long heading leaves its button on a phone", async () => {
  installHost(createMemoryHost({ os: "android", isTV: false }));
  const component = { id: "header", component_type: "group-info-kf", styles: {} };
  const Cell = cellInfo({ component, styles: {}, cellStyles: {}, isRTL: false, theme: {} });
  const { container, getByText } = await render(
    <CellStage>
      <div style={{ width: 320, display: "flex" }}>
        <Cell item={{ id: "feed", title: "Films that nobody has ".repeat(5) }} state="default" />
      </div>
    </CellStage>,
  );
  const { left } = container.getBoundingClientRect();
  expect(getByText("More").element().getBoundingClientRect().right).toBeLessThan(left + 320);
});
