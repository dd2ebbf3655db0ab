/*
 * Checks that components and other parts of the code are loaded on demand, and again only after a
 * failure. Each test passes its own import functions, so it decides when code arrives or fails and
 * can count the requests. Loaders that have not been used wait in one map of the onDemand module,
 * which all these tests share. The test that empties this map therefore depends on its place: the
 * test after it leaves the menu part waiting.
 */
import { Component, type ReactNode, useLayoutEffect, useState } from "react";
import { expect, it, vi } from "vitest";
import { render } from "vitest-browser-react";
import { drawOnDemand } from "./drawOnDemand";
import { loadFor, loadOneAhead, onDemand } from "./onDemand";

const Title = ({ text }: { text: string }) => <h1>{text}</h1>;

class Boundary extends Component<{ children: ReactNode }, { hasFailed: boolean }> {
  override state = { hasFailed: false };
  static getDerivedStateFromError = () => ({ hasFailed: true });
  override render = () => (this.state.hasFailed ? "failed" : this.props.children);
}

it("draws nothing until its code is there, and at once from then on", async () => {
  // Does nothing until importTitle is called; from then on it settles that call's promise.
  let arrive = (_component: typeof Title) => {};
  const importTitle = vi.fn(
    () =>
      new Promise<typeof Title>((resolve) => {
        arrive = resolve;
      }),
  );
  const Late = drawOnDemand(importTitle);
  expect(importTitle).not.toHaveBeenCalled();

  const view = await render(<Late text="one" />);
  expect(view.container.textContent).toBe("");
  arrive(Title);
  await expect.element(view.getByText("one")).toBeVisible();

  // Read at once, before any promise could be settled.
  const drawn: (string | null)[] = [];
  await render(
    <div ref={(element) => void (element && drawn.push(element.textContent))}>
      <Late text="two" />
    </div>,
  );
  expect(drawn[0]).toBe("two");
  expect(importTitle).toHaveBeenCalledOnce();
});

it("fails where it is drawn, and is asked for again by the next drawing", async () => {
  const importTitle = vi.fn(async () => Title).mockRejectedValueOnce(new Error("no network"));
  const Late = drawOnDemand(importTitle);
  const drawing = (
    <Boundary>
      <Late text="title" />
    </Boundary>
  );
  const first = await render(drawing);
  await expect.element(first.getByText("failed")).toBeVisible();
  // This mounts a new boundary and a new Late, which starts as waiting. The failed request was
  // cleared, so importTitle is called a second time and now gives Title.
  const second = await render(drawing);
  await expect.element(second.getByText("title")).toBeVisible();
});

it("is loaded ahead one by one, and again if that has failed", async () => {
  const asked: string[] = [];
  const importAs = (name: string) => async () => {
    asked.push(name);
    // Only the very first request fails, which is the one for a. Its loader goes back to the end
    // of the map, behind b, so the order is a, b, a, and the fourth call finds nothing.
    if (asked.length === 1) throw new Error("no network");
    return Title;
  };
  drawOnDemand(importAs("a"));
  drawOnDemand(importAs("b"));
  const outcomes = [];
  while (outcomes.at(-1) !== "nothing left") outcomes.push(await loadOneAhead());
  expect(outcomes).toEqual(["failed", "loaded", "loaded", "nothing left"]);
  expect(asked).toEqual(["a", "b", "a"]);
});

it("loads the parts for one purpose together, and no others", () => {
  const asked: string[] = [];
  const importAs = (name: string) => async () => asked.push(name);
  const load = onDemand(importAs("player"), "film");
  onDemand(importAs("menu"));
  onDemand(importAs("controls"), "film");
  // Takes the player out of the waiting parts, so loadFor asks only for the controls. The names
  // are pushed synchronously, so nothing has to be awaited.
  load();
  loadFor("film");
  expect(asked).toEqual(["player", "controls"]);
});

it("is drawn although its code arrives just after the first drawing", async () => {
  let arrive = (_component: typeof Title) => {};
  const importTitle = () =>
    new Promise<typeof Title>((resolve) => {
      arrive = resolve;
    });
  const Late = drawOnDemand(importTitle, "film");
  loadFor("film");
  let open = () => {};
  function Screen() {
    const [isOpen, setIsOpen] = useState(false);
    open = () => setIsOpen(true);
    // A layout effect runs before the passive effect in which Late waits for its code. Late has by
    // then drawn nothing, so it appears only if that effect still updates its state.
    useLayoutEffect(() => {
      if (isOpen) arrive(Title);
    }, [isOpen]);
    return isOpen && <Late text="late" />;
  }
  const view = await render(<Screen />);
  open();
  await expect.element(view.getByText("late")).toBeVisible();
});
