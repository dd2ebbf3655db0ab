/*
 * Renders three rails that share one cell style and checks that the style is looked up a single
 * time. The lookup is counted by a proxy around the cell styles, which the plugin's module
 * receives in place of the real ones.
 */
import { createOrvoStore } from "@sunvale/foundation/createStore";
import { loadAppContextData } from "@sunvale/foundation/store/configuration";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { cell3Tv } from "@sunvale/plugins/tv/cells/cell-3/plugin";
import { useCellResolver } from "@sunvale/rendering/cells/useCellResolver";
import { renderToStaticMarkup } from "react-dom/server";
import { Provider } from "react-redux";
import { expect, test, vi } from "vitest";
import { richestCell } from "./fills";

test("a cell style is read once, however many rails and cells it serves", () => {
  installHost(createMemoryHost({ os: "android", isTV: true }));
  const { component, cellStyles } = richestCell();
  const read = vi.fn((id: string | symbol) => Reflect.get(cellStyles, id));
  // Counts property reads of any name on the outer object; reads inside a style go uncounted.
  const counted = new Proxy(cellStyles, { get: (_, id) => read(id) });
  // The store keeps the plain styles, so only what the plugin itself reads is counted.
  const module = vi.fn((options: Parameters<typeof cell3Tv>[0]) =>
    cell3Tv({ ...options, cellStyles: counted }),
  );
  const store = createOrvoStore();
  const plugin = { name: "cell", identifier: "cell_3_tv", type: "cell_builder", module };
  loadAppContextData(store.dispatch, { plugins: [plugin], cellStyles });

  function Rail({ id }: { id: string }) {
    const { hasFocusableInside } = useCellResolver({ component: { ...component, id } });
    // Three rails with 100 cells each ask up to 300 times, and the limit of one read holds across
    // all of them.
    for (let cell = 0; cell < 100; cell++) hasFocusableInside?.({ id: cell });
    return null;
  }
  renderToStaticMarkup(
    <Provider store={store}>
      {["new", "films", "series"].map((id) => (
        <Rail key={id} id={id} />
      ))}
    </Provider>,
  );
  expect(read).toHaveBeenCalledTimes(1);
});
