/*
 * Renders the video details component in a real browser, with a navigator whose playing film the
 * test controls. The helper mounts it with no film, then starts one, and returns functions to
 * touch the cell or switch films. The tests read the cell's text, which shows both title and
 * state.
 */
import type { ConfigurationValues } from "@sunvale/config/formats";
import type { Navigator } from "@sunvale/foundation/navigation/model";
import { NavigationContext, useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import type { CellRendererProps } from "@sunvale/rendering/model";
import { createStage } from "@sunvale/rendering/screens/testing/stage";
import { expect, test, vi } from "vitest";
import { render } from "vitest-browser-react";
import { VideoDetails } from "./plugin";

const Cell = Object.assign(
  ({ item, state }: CellRendererProps) => (
    <div>
      {item.title} {state}
    </div>
  ),
  { hasFocusableInside: () => false },
);

/**
 * `rules` become the component's own rules; without them the cell can be selected.
 */
async function openDetails(rules: ConfigurationValues = {}) {
  const { Stage } = createStage({ isTV: false, theme: { component_padding_left: 16 } });
  const onLoadFinished = vi.fn();
  const component = { id: "details", component_type: "video-details-kf", rules };
  function Playing({ title }: { title?: string }) {
    // The item has no `type`, so the component takes it for a feed entry and not for a screen.
    const item = title ? { id: title, title } : null;
    // Only the modal's state is replaced; the rest of the navigator comes from the stage.
    const value = { ...useNavigation(), videoModalState: { item } } as Navigator;
    return (
      <NavigationContext value={value}>
        <VideoDetails {...{ component, onLoadFinished }} CellRenderer={Cell} componentIndex={0} />
      </NavigationContext>
    );
  }
  const view = await render(<Playing />, { wrapper: Stage });
  // With nothing playing the component draws nothing, yet it still reports once that it has
  // loaded.
  expect([view.container.textContent, onLoadFinished.mock.calls.length]).toEqual(["", 1]);
  await view.rerender(<Playing title="Night Ferry" />);
  /** The cell's state while it is touched. */
  const touch = async () => {
    const cell = view.getByTestId("Night Ferry").element();
    cell.dispatchEvent(new MouseEvent("mousedown", { bubbles: true, button: 0 }));
    // No mouse-up follows, so the cell is still pressed when its text is read.
    await new Promise((resolve) => setTimeout(resolve, 200));
    return view.container.textContent;
  };
  return { view, touch, play: (title: string) => view.rerender(<Playing title={title} />) };
}

test("the cell is that of the film which plays", async () => {
  const { view, play, touch } = await openDetails();
  expect(view.container.textContent).toBe("Night Ferry default");
  const cell = view.getByTestId("Night Ferry").element();
  // The 16 is the theme's left padding, which reaches the cell through the component's box.
  expect(cell.getBoundingClientRect().left - view.container.getBoundingClientRect().left).toBe(16);
  expect(await touch()).toBe("Night Ferry focused");
  // Another id gives the cell another key, so React mounts a fresh one for the new film.
  await play("Elsewhere");
  expect(view.container.textContent).toContain("Elsewhere");
});

// With the rule off, the cell receives no press handler and stays in its default state.
test("a cell that cannot be selected is not highlighted by a touch", async () => {
  const { touch } = await openDetails({ component_cells_selectable: false });
  expect(await touch()).toBe("Night Ferry default");
});
