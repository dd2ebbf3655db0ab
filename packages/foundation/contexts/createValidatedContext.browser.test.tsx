/*
 * Draws one pair of components inside a provider and another consumer outside of it, then clicks
 * their setters. The validator and the function value show which values are stored, which are
 * refused, and that a stored function is not run.
 */
import { useContext, useEffect } from "react";
import { expect, test, vi } from "vitest";
import { render } from "vitest-browser-react";
import { createValidatedContext, type ValidatedValue } from "./createValidatedContext";

interface Display {
  displayState: string;
  resetHudTimer: () => void;
}

/**
 * `OTHER` is refused and `HUD` accepted. The check concerns `displayState` alone, so any timer
 * function passes.
 */
const { baseContext, withProvider, withConsumer } = createValidatedContext<Display>(
  { displayState: "DEFAULT", resetHudTimer: () => {} },
  ({ property, value }) => property !== "displayState" || value === "HUD",
);

const State = withConsumer((props: ValidatedValue<Display> & { label: string }) => (
  <>
    {["OTHER", "HUD"].map((state) => (
      <button key={state} type="button" onClick={() => props.setDisplayState(state)}>
        {state}
      </button>
    ))}
    <p>{`${props.label} ${props.displayState}`}</p>
  </>
));

const reset = vi.fn();
const drawn = vi.fn();

function Timer() {
  const { resetHudTimer, setResetHudTimer } = useContext(baseContext);
  drawn();
  // The function is itself the value. A setter that handed it straight to React's state would have
  // it called as an updater.
  useEffect(() => setResetHudTimer(() => reset()), [setResetHudTimer]);
  return (
    <button type="button" onClick={resetHudTimer}>
      reset
    </button>
  );
}

test("a subtree shares values of its own, and refuses those that are not valid", async () => {
  const Inside = withProvider(() => (
    <>
      <State label="inside" />
      <Timer />
    </>
  ));
  const screen = await render(
    <>
      <Inside />
      <State label="outside" />
    </>,
  );
  // Once for the mount and once for the function that the effect stored. Setters that changed with
  // each drawing would run the effect again.
  expect(drawn).toHaveBeenCalledTimes(2);
  await screen.getByText("OTHER").first().click();
  await expect.element(screen.getByText("inside DEFAULT")).toBeVisible();
  await screen.getByText("HUD").first().click();
  await expect.element(screen.getByText("inside HUD")).toBeVisible();
  // The last button belongs to the consumer without a provider, whose setter does nothing.
  await screen.getByText("HUD").last().click();
  await expect.element(screen.getByText("outside DEFAULT")).toBeVisible();

  expect(reset).not.toHaveBeenCalled();
  await screen.getByText("reset").click();
  expect(reset).toHaveBeenCalledOnce();
});
