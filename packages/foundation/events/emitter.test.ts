import { expect, test, vi } from "vitest";
import { subscriber } from "./emitter";

test("an event reaches its handlers, whatever they do meanwhile", () => {
  const bus = subscriber<{ closed: [id: string, seconds: number]; opened: [] }>();
  const heard = vi.fn();
  const late = vi.fn();
  const failing = () => {
    throw new Error("broken");
  };
  const once = (id: string) => {
    heard(id);
    bus.removeHandler("closed", once).removeHandler("closed", late);
  };
  bus.on("closed", failing).on("closed", once).on("closed", late).on("closed", heard);

  bus.invokeHandler("closed", "a", 5);
  bus.invokeHandler("closed", "b", 6);
  bus.invokeHandler("opened");
  expect(heard.mock.calls).toEqual([["a"], ["a", 5], ["b", 6]]);
  expect(late).not.toHaveBeenCalled();
});
