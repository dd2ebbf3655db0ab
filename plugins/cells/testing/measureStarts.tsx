/*
 * Renders a cell in a browser and measures where its texts and pictures start. Distances count
 * from the left edge for "ltr" and from the right for "rtl", so a cell that mirrors fully gives
 * equal numbers for both.
 */
import "@sunvale/host/browser/readingSides";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { CellStage } from "@sunvale/rendering/cells/testing/cellStage";
import type { CellRenderer } from "@sunvale/rendering/model";
import { LocaleProvider } from "react-native-web/dist/modules/useLocale/index.js";
import { render } from "vitest-browser-react";

interface Cell {
  build: (isRTL: boolean) => CellRenderer;
  item: FeedEntry;
  width: number;
  isTV: boolean;
}

/** How far the texts and the pictures of a cell are from the side where reading starts. */
export async function measureStarts(
  direction: "ltr" | "rtl",
  { build, item, width, isTV }: Cell,
): Promise<number[]> {
  const isRTL = direction === "rtl";
  const language = isRTL ? "he" : "en";
  // Comes before `build`, so that a cell which reads the host while being built sees this language
  // and device.
  installHost(createMemoryHost({ os: "android", isTV, language }));
  const Drawn = build(isRTL);
  const { container, unmount } = await render(
    <LocaleProvider direction={direction} locale={language}>
      <CellStage language={language}>
        <div
          dir={direction}
          style={{ width, display: "flex", flexDirection: isTV ? "row" : "column" }}
        >
          <Drawn item={item} state="default" />
        </div>
      </CellStage>
    </LocaleProvider>,
  );
  // Matches come in document order, so the first rectangle is the outermost element and serves as
  // the page.
  const [page = new DOMRect(), ...parts] = [...container.querySelectorAll("[dir], img")].map(
    (element) => element.getBoundingClientRect(),
  );
  // In a page from 0 to 400, a part starting at 16 gives 16 for "ltr", and one ending at 384 gives
  // 16 for "rtl".
  const starts = parts.map(({ left, right }) =>
    Math.round(isRTL ? page.right - right : left - page.left),
  );
  await unmount();
  return starts;
}
