/*
 * Checks in a browser how focusable elements lead the focus to each other, how a component takes
 * it and gives it back, and how the element helpers chain neighbours. The tests draw inside a
 * stage made for one language, send keys, and compare the id of the element that ends up focused.
 * They also set and reset the focus through the imported focus manager, the one that the elements
 * themselves use.
 */
import { type ReactNode, useState } from "react";
import { expect, test, vi } from "vitest";
import { render } from "vitest-browser-react";
import type { FocusElement, FocusNeighbours } from "../model";
import { createStage, focusedId, press } from "../screens/testing/stage";
import { cloneElementsWithRefs, insertBetween, recursiveCloneElementsWithState } from "./elements";
import { Focusable } from "./Focusable";
import { focusManager } from "./focusManager";
import { useFocusRefs, useInitialFocus } from "./useInitialFocus";

const createRef = () => ({ current: null as FocusElement | null });

const show = (children: ReactNode, language: "en" | "he" = "en") => {
  const { Stage } = createStage({ language });
  return render(children, { wrapper: Stage });
};

// The same props serve both languages: nextFocusLeft names what comes earlier in reading order,
// which in Hebrew lies on the right of the screen.
test.each([
  { language: "en", left: "before", right: "after" },
  { language: "he", left: "after", right: "before" },
] as const)("neighbours lie as the language reads, in $language", async (example) => {
  const [before, middle, after] = [createRef(), createRef(), createRef()];
  const draw = vi.fn((_focused: boolean, _parentFocus: FocusNeighbours) => null);
  await show(
    <>
      <Focusable id="middle" nextFocusLeft={before} nextFocusRight={after} ref={middle}>
        {draw}
      </Focusable>
      {/* Drawn after the element that leads to it. */}
      <Focusable id="before" ref={before}>
        {() => null}
      </Focusable>
      <Focusable id="after" ref={after}>
        {() => null}
      </Focusable>
    </>,
    example.language,
  );
  for (const direction of ["left", "right"] as const) {
    // The press before left the focus on a neighbour that names no neighbours of its own, so each
    // direction starts from the middle again.
    focusManager.setFocus(middle);
    expect(await press(direction)).toBe(example[direction]);
  }
  const neighbours = draw.mock.lastCall?.[1];
  // The content is handed the neighbours by screen side, and as the very reference objects: in
  // Hebrew its nextFocusLeft is the object given as nextFocusRight.
  expect(neighbours?.nextFocusLeft === { before, after }[example.left]).toBe(true);
  expect(neighbours?.nextFocusRight === { before, after }[example.right]).toBe(true);
});

test("an element without an id or a reference is drawn, and complained about", async () => {
  const complain = vi.spyOn(console, "error").mockImplementation(() => {});
  const view = await show(<Focusable id="">{() => "drawn"}</Focusable>);
  // The empty id and the absent ref each cause one message. The list below is exact, so a second
  // draw, which would repeat both, fails the test.
  expect(view.container.textContent).toBe("drawn");
  expect(complain.mock.calls.flat()).toEqual([
    "Focusable: Id parameter is required!",
    "Focusable: Setting ref on focusable component is required",
  ]);
  complain.mockRestore();
});

/** A row of buttons that remembers which one had the focus. */
function Buttons({ focused, blocked = false }: { focused: boolean; blocked?: boolean }) {
  const refs = useFocusRefs();
  const [first] = useState(createRef);
  const remember = useInitialFocus(focused, first, { withStateMemory: true, refsList: refs });
  return [0, 1, 2].map((index) => (
    <Focusable
      blockFocus={blocked}
      id={`button-${index}`}
      key={index}
      nextFocusRight={{
        // A getter, because the button to the right is attached only after this one is drawn. The
        // last button finds nothing at index 3 and leads to null.
        get current() {
          return refs[index + 1] ?? null;
        },
      }}
      onFocus={() => remember(index)}
      ref={(element) => {
        refs[index] = element;
        if (index === 0) first.current = element;
      }}
    >
      {() => null}
    </Focusable>
  ));
}

test("a component gives the focus back to the button that had it", async () => {
  const view = await show(<Buttons focused />);
  expect(await press("right", "right")).toBe("button-2");
  // Dropping the focus and switching focused off and on again plays a viewer who leaves the
  // component and returns.
  focusManager.resetFocus();
  await view.rerender(<Buttons focused={false} />);
  await view.rerender(<Buttons focused />);
  expect(focusedId()).toBe("button-2");
});

test("a component that is blocked gets the focus when the block lifts", async () => {
  const view = await show(<Buttons blocked focused />);
  expect(focusedId()).toBeUndefined();
  // Here focused stays true and only blocked changes, so the lifted block alone must bring the
  // focus.
  await view.rerender(<Buttons focused />);
  expect(focusedId()).toBe("button-0");
});

test("elements in a row become neighbours, get separators, and know whether they are focused", () => {
  const refs = [createRef(), createRef(), createRef()];
  const chained = cloneElementsWithRefs(refs, [<i key="1" />, <i key="2" />, <i key="3" />]);
  expect(chained?.map(({ props }) => [props.nextFocusLeft, props.nextFocusRight])).toEqual([
    [undefined, refs[1]],
    [refs[0], refs[2]],
    [refs[1], undefined],
  ]);
  // The counter shows that a separator is made for each gap: two for three elements, and none
  // after the last.
  let separators = 0;
  expect(insertBetween(() => `-${++separators}`, ["a", "b", "c"])).toEqual([
    "a",
    "-1",
    "b",
    "-2",
    "c",
  ]);
  const [outer] = recursiveCloneElementsWithState(true, <b>{[<i key="1">text</i>]}</b>) ?? [];
  expect(outer).toMatchObject({
    props: { state: "focused", children: [{ props: { state: "focused", children: "text" } }] },
  });
  expect(recursiveCloneElementsWithState(true, null)).toBeUndefined();
});
