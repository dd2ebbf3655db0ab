import { createStore } from "redux";
import { expect, test, vi } from "vitest";
import { batch, withBatches } from "./batch";

test("several actions in a batch update listeners once, also when the batch fails", () => {
  const store = createStore((count: number = 0) => count + 1, withBatches);
  const listener = vi.fn();
  const leave = store.subscribe(listener);
  const act = () => store.dispatch({ type: "ACT" });

  batch(() => {
    act();
    batch(act);
    expect(listener).not.toHaveBeenCalled();
  });
  expect(listener).toHaveBeenCalledTimes(1);

  expect(() =>
    batch(() => {
      act();
      throw new Error("no");
    }),
  ).toThrow("no");
  expect(listener).toHaveBeenCalledTimes(2);

  batch(() => {
    act();
    leave();
  });
  expect(listener).toHaveBeenCalledTimes(2);
});
