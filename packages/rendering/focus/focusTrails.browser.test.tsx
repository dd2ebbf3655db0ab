/*
 * Walks the focus along a list in a browser, leaves the screen, mounts it anew and checks that
 * focus and scrolling return to the film that was left. Screens and tests share the singletons
 * focusManager and focusTrails: mark records the focused item, and change files that record under
 * the old screen and picks the one of the new screen. Both must run before the new mount, since a
 * list asks for its step once, when its ListFocus is made.
 */
import { useEffect, useLayoutEffect, useRef, useState } from "react";
import { Text, View } from "react-native";
import { expect, test } from "vitest";
import { render } from "vitest-browser-react";
import type { FocusElement } from "../model";
import { createStage, focusedId, press } from "../screens/testing/stage";
import { Focusable } from "./Focusable";
import {
  FocusableList,
  type FocusableListHandle,
  type FocusableListItemProps,
} from "./FocusableList";
import { focusManager } from "./focusManager";
import { CONTENT_ID, focusTrails } from "./focusTrails";

const films = (...ids: string[]) => ids.map((id) => ({ id }));
const FILMS = films("a", "b", "c", "d", "e", "f", "g", "h", "i");

/** A screen with one rail, which is drawn anew each time that the viewer returns to it. */
function Screen({ data }: { data: { id: string }[] }) {
  const content = useRef<FocusElement>(null);
  const list = useRef<FocusableListHandle>(null);
  useLayoutEffect(() => focusManager.setFocus(content), []);
  return (
    <Focusable id={CONTENT_ID} ref={content}>
      {(focused, parentFocus) => (
        <FocusableList
          {...parentFocus}
          data={data}
          focused={focused}
          getItemId={({ id }) => id}
          horizontal
          id="rail"
          initialNumToRender={4}
          itemLength={500}
          keyExtractor={({ id }) => id}
          onListElementFocus={(_element, { index }) => list.current?.scrollToIndex({ index })}
          ref={list}
          renderItem={({ item }) => (
            <View style={{ width: 500 }}>
              <Text>{`film ${item.id}`}</Text>
            </View>
          )}
          windowSize={2}
        />
      )}
    </Focusable>
  );
}

// The film left is e at index 4. Its id is looked for first; only if it has gone does the index
// decide: in b, c, d, f, g, h index 4 is g, and in a list of three it is clamped to 2, which is c.
// A fourth entry is the data drawn first after the return.
test.each([
  ["is still there", FILMS, "e"],
  ["has moved", films("x", "y", ...FILMS.map(({ id }) => id)), "e"],
  ["has gone", FILMS.filter(({ id }) => id !== "e"), "f"],
  ["has gone with all after it", films("a", "b", "c"), "c"],
  ["then moves up", FILMS.slice(2), "e", FILMS],
  ["then moves far down", [...films(..."0123456789"), ...FILMS], "e", FILMS],
  ["then goes with one before it", films("b", "c", "d", "f", "g", "h"), "g", FILMS],
])("whoever comes back to a film that %s finds the focus in sight", async (...row) => {
  const [, data, expected, atFirst = data] = row;
  const { Stage } = createStage();
  const first = await render(<Screen data={FILMS} />, { wrapper: Stage });
  expect(await press("right", "right", "right", "right")).toBe("e");
  // The record keeps e although the focus then steps on to f, because change stores what was
  // marked, not what has the focus by then.
  focusTrails.mark(focusManager.focused);
  // The viewer moves the focus while the film is still opening.
  await press("right");
  focusTrails.change({ from: "home", to: "film", kept: ["home", "film"] });
  await first.unmount();

  focusTrails.change({ from: "film", to: "home", kept: ["home"] });
  const view = await render(<Screen data={atFirst} />, { wrapper: Stage });
  await view.rerender(<Screen data={data} />);
  await expect.poll(focusedId).toBe(expected);
  const { left = -1 } = view.getByText(`film ${expected}`).element().getBoundingClientRect();
  // Unscrolled, e would start at 4 * 500 = 2000, beyond the limit of 1920, so the focused id alone
  // would not prove that the rail scrolled.
  expect(left).toBeGreaterThanOrEqual(0);
  expect(left).toBeLessThan(1920);

  // Ends the return, so the first screen of the next case gets no step from this one.
  focusTrails.end();
  const next = data[data.findIndex(({ id }) => id === expected) + 1]?.id ?? expected;
  expect(await press("right")).toBe(next);
});

/** A component whose entries arrive late. Like that of a nested screen, its list has the id of the one around it. */
function LateColumn({
  focused,
  onLoadFinished,
  scrollTo,
}: Pick<FocusableListItemProps<unknown>, "focused" | "onLoadFinished"> & {
  scrollTo: (offset: number) => void;
}) {
  const [data, setData] = useState(films());
  useEffect(() => {
    const timer = setTimeout(() => {
      setData(FILMS);
      onLoadFinished();
    }, 100);
    return () => clearTimeout(timer);
  }, [onLoadFinished]);
  // Until the entries arrive there is no inner list, so it asks for its step only then, and gets
  // one only if the viewer has not moved yet.
  if (data.length === 0) return null;
  return (
    <FocusableList
      data={data}
      focused={focused}
      getItemId={({ id }) => id}
      id="screen"
      keyExtractor={({ id }) => id}
      onListElementFocus={(_element, { index }) => scrollTo(index * 500)}
      renderItem={({ item }) => (
        <View style={{ height: 500 }}>
          <Text>{`film ${item.id}`}</Text>
        </View>
      )}
    />
  );
}

/**
 * Both lists have the id "screen", so the trail holds two steps of that name, outermost first:
 * "column" at 0, then e at 4. The inner list must take the second one; with the first it would
 * find no film called "column" and fall back to index 0, which is a.
 */
function LateScreen() {
  const content = useRef<FocusElement>(null);
  const list = useRef<FocusableListHandle>(null);
  useLayoutEffect(() => focusManager.setFocus(content), []);
  return (
    <Focusable id={CONTENT_ID} ref={content}>
      {(isFocused) => (
        <FocusableList
          data={films("column")}
          focused={isFocused}
          id="screen"
          keyExtractor={({ id }) => id}
          ref={list}
          renderItem={({ focused, onLoadFinished }) => (
            <LateColumn
              focused={focused}
              onLoadFinished={onLoadFinished}
              scrollTo={(offset) => list.current?.scrollToOffset({ offset })}
            />
          )}
          style={{ height: 1080 }}
          useSequentialLoading
        />
      )}
    </Focusable>
  );
}

test("a screen whose content comes late stands where it was left, also inside another one", async () => {
  const { Stage } = createStage();
  const first = await render(<LateScreen />, { wrapper: Stage });
  await expect.poll(focusedId).toBe("a");
  expect(await press("down", "down", "down", "down")).toBe("e");
  focusTrails.mark(focusManager.focused);
  focusTrails.change({ from: "home", to: "film", kept: ["home", "film"] });
  await first.unmount();

  focusTrails.change({ from: "film", to: "home", kept: ["home"] });
  const view = await render(<LateScreen />, { wrapper: Stage });
  await expect.poll(focusedId).toBe("e");
  const film = view.getByText("film e").element();
  // The inner list scrolls the outer one to 4 * 500 = 2000, which is where e begins.
  await expect.poll(() => Math.round(film.getBoundingClientRect().top)).toBe(0);
});
