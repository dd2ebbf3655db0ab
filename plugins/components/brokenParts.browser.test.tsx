/*
 * Opens screens whose feeds hold a part that cannot be drawn and checks what remains: keys move
 * the focus past a broken cell, phones leave the cell out, and a group still shows its entries
 * when its own feed is the broken part. Components and feeds share their ids, which is how fedBy
 * ties them together before openScreen gets both. Calling serve while the screen is open swaps a
 * feed, so a cell can break or be mended under the viewer.
 */
import { expect, it } from "vitest";
import { broken, component, entriesOf, fedBy, openScreen } from "./testing/openScreen";

const feed = (name: string, count = 4) => ({ id: name, entry: entriesOf(name, count) });

/**
 * The second of four entries is broken, which leaves one cell before it to start from and two
 * after it to move on to.
 */
const odd = (name: string) => {
  const { id, entry } = feed(name);
  return { id, entry: entry.map((each, index) => (index === 1 ? broken(each.id) : each)) };
};

// The third value is how far odd2 lies from odd0 in the rail: 2 * 400 = 800, so the broken cell
// still takes up its step. With undefined that check is skipped.
it.each([
  ["horizontal_list_kf", "right", 2 * 400],
  ["grid-kf", "right", undefined],
  ["list-kf", "down", undefined],
] as const)(
  "the focus passes over a cell of a %s that cannot be drawn",
  async (type, next, left) => {
    const components = [
      component(type, { id: "odd", ...fedBy("odd") }),
      component("list-kf", { id: "below", ...fedBy("below") }),
    ];
    const feeds = { odd: odd("odd"), below: feed("below") };
    const { focusedEntry, move, cellOf, serve, view } = await openScreen({ components, feeds });
    await expect.poll(focusedEntry).toBe("odd0");
    const start = cellOf("odd0")?.left ?? 0;
    // The cells after the broken one keep their places, which the row computes from their indexes.
    if (left) expect(cellOf("odd2")?.left).toBe(start + left);
    expect(await move(next)).toBe("odd2");

    // Once the entry is whole again, the way back stops at odd1.
    serve("odd", feed("odd"));
    await expect.element(view.getByText("odd1")).toBeVisible();
    expect(await move(next === "down" ? "up" : "left")).toBe("odd1");
  },
);

it("the focus goes on when the cell that has it breaks", async () => {
  const components = [component("horizontal_list_kf", { id: "odd", ...fedBy("odd") })];
  const { focusedEntry, move, serve } = await openScreen({
    components,
    feeds: { odd: feed("odd") },
  });
  await expect.poll(focusedEntry).toBe("odd0");
  expect(await move("right")).toBe("odd1");
  // This breaks odd1, the cell that has the focus; no key follows, so the screen itself has to
  // move the focus on.
  serve("odd", odd("odd"));
  await expect.poll(focusedEntry).toBe("odd2");
});

it("phones leave out the cells that cannot be drawn", async () => {
  const components = ["horizontal_list_kf", "grid-kf", "list-kf"].map((type) =>
    component(type, fedBy(type)),
  );
  const feeds = Object.fromEntries(components.map(({ id }) => [id, odd(id)]));
  const { view } = await openScreen({ components, feeds, device: "phone" });
  for (const { id } of components) {
    // Waiting for the third entry first shows that the list is drawn; the absence of the second
    // would also hold on an empty screen.
    await expect.element(view.getByText(`${id}2`)).toBeInTheDocument();
    expect(view.getByText(`${id}1`).query()).toBeNull();
  }
});

it.each(["tv", "phone"] as const)("a group without its header is drawn on a %s", async (device) => {
  const children = ["group-info-kf", "horizontal_list_kf"].map((type) => component(type));
  const groups = ["odd", "below"].map((id) =>
    component("group-kf", { id, ui_components: children, ...fedBy(id) }),
  );
  const feeds = { odd: { ...feed("odd"), ...broken("odd") }, below: feed("below") };
  const { view } = await openScreen({ components: groups, feeds, device });
  for (const entry of ["odd0", "below0"]) await expect.element(view.getByText(entry)).toBeVisible();
});
