/*
 * Draws cells in a real browser and checks what a viewer would see: measured sizes, computed
 * styles, shown text and the focused element. Most cells are built from element specs by
 * masterCellBuilder and drawn inside CellStage, which hands them the language and the action
 * plugins. createFavourites and createScreen let a test change an action's state at a chosen
 * moment, above all between a cell's drawing and its effects. Changes that arrive later are polled
 * for, while checks without polling demand that the result is there at once.
 */
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import {
  createRef,
  type ReactNode,
  type RefObject,
  useLayoutEffect,
  useRef,
  useState,
} from "react";
import { beforeEach, expect, test, vi } from "vitest";
import { render } from "vitest-browser-react";
import type { ActionContextValue, EntryActionState } from "../actions/useActions";
import { CellFocus } from "../focus/CellFocus";
import { Focusable } from "../focus/Focusable";
import { focusManager } from "../focus/focusManager";
import type { CellRenderer, Direction, FocusElement } from "../model";
import type { CellConfiguration, CellElementSpec } from "./cellConfiguration";
import { masterCellBuilder } from "./masterCellBuilder";
import { useScreenState } from "./screenState";
import {
  entryAs,
  focusableContainer,
  focusableView,
  image,
  progressBar,
  text,
  view,
} from "./specs";
import { CellStage } from "./testing/cellStage";

/**
 * An inline picture that needs no server. Tests add a fragment such as "#b" to tell whose address
 * an img element has.
 */
const PIXEL = "data:image/gif;base64,R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7";

/**
 * Puts the given trees under the type "default", which the entries of these tests use as they name
 * no type of their own.
 */
const inStates = (states: CellConfiguration["content_types"][string]["states"]) =>
  masterCellBuilder({ cellConfiguration: { content_types: { default: { states } } } });
const cellOf = (...elements: CellElementSpec[]) => inStates({ default: elements });

/** Favourites as an action plugin keeps them; "add" changes them from elsewhere in the app. */
function createFavourites(...ids: string[]) {
  const listeners = new Set<Parameters<NonNullable<ActionContextValue["addListeners"]>>[0]>();
  const stateOf = (entry: FeedEntry): EntryActionState =>
    ids.includes(String(entry.id)) ? { state: 1, label: "Remove" } : { state: 0, label: "Add" };
  const action = {
    initialEntryState: stateOf,
    invokeAction: vi.fn(),
    // The returned function takes the listener out again; the test of the reused cell counts on
    // that when it expects an empty set after unmounting.
    addListeners(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  } satisfies ActionContextValue;
  // The id is stored before the listeners are called, so a listener that asks for the state again
  // gets the new one.
  const add = (entry: FeedEntry) => {
    ids.push(String(entry.id));
    for (const listener of listeners) listener({ entryState: stateOf(entry), entry });
  };
  return { action, add, listeners };
}

// The focus manager is shared by the whole module, so a focus left by one test would otherwise
// reach the next.
beforeEach(() => {
  installHost(createMemoryHost({ os: "android", isTV: true }));
  focusManager.resetFocus();
});

test("a text that is cut off after two lines shows nothing of the third in the padding below", async () => {
  const label = "A lighthouse that nobody has lit for a hundred years";
  // The top padding of 5 and two lines of 20 make the 45 expected below; the bottom 15 brings the
  // whole box to 60. As clientHeight leaves out borders, the bottom space has to be drawn as a
  // border.
  const style = { width: 120, fontSize: 16, lineHeight: 20, paddingTop: 5, paddingBottom: 15 };
  const Cell = cellOf(text(style, { props: { label, numberOfLines: 2 } }));
  const { getByText } = await render(<Cell item={{ id: "a" }} state="default" />, {
    wrapper: CellStage,
  });
  const element = getByText(label).element();
  // Browsers cut a text off at the inner edge of its border.
  expect([element.clientHeight, element.getBoundingClientRect().height]).toEqual([45, 60]);
});

test("a cell shows its entry's state on the screen: focused, selected, or both", async () => {
  const Cell = inStates({
    default: [text({}, { props: { label: "plain" } })],
    focused: [text({}, { props: { label: "focused" } })],
    selected: [text({}, { props: { label: "selected" } })],
    focused_selected: [text({}, { props: { label: "both" } })],
  });
  let select: ((id: string) => void) | undefined;
  const Screen = () => {
    // The hook works only in a component inside the stage, so the setter is handed out from here
    // for the test to call.
    select = useScreenState("stage")?.setSelectedEntry;
    return (
      <>
        <Cell item={{ id: "a" }} state="focused" />
        <Cell item={{ id: "b" }} state="default" />
      </>
    );
  };
  const screen = await render(
    <CellStage>
      <Screen />
    </CellStage>,
  );
  const shown = () => screen.container.textContent;
  expect(shown()).toBe("focusedplain");
  select?.("a");
  await expect.poll(shown).toBe("bothplain");
  // Only one entry is selected at a time: choosing "b" puts "a" back to merely focused.
  select?.("b");
  await expect.poll(shown).toBe("focusedselected");
});

test("a cell plugin can replace the cell's container, and whoever draws the cell can hide its buttons", async () => {
  const button = focusableView(
    {},
    { props: { suffixId: "button", pluginIdentifier: "play" }, data: [entryAs("item")] },
    [text({}, { props: { label: { name: "Play" } } })],
  );
  const row = focusableContainer({}, { props: { state: "default", buttonsCount: 1 } }, [button]);
  // A section element replaces the cell's outer View, which makes the container easy to find in
  // the page.
  const Cell = masterCellBuilder({
    cellConfiguration: { content_types: { default: { states: { default: [row] } } } },
    components: { View: ({ children }: { children: ReactNode }) => <section>{children}</section> },
  });
  const draw = (hidden: boolean) => <Cell hidden={hidden} item={{ id: "a" }} state="default" />;
  const { container, rerender } = await render(draw(true), { wrapper: CellStage });
  const shown = () => container.querySelector("section")?.textContent;
  // An empty text, not undefined, proves that the container is still drawn while its button is
  // hidden.
  expect(shown()).toBe("");
  await rerender(draw(false));
  expect(shown()).toBe("Play");
});

test("Hebrew letters are as bold as the digits beside them", async () => {
  // The style states no weight; only the family's name says bold. The weight has to be set as well
  // for a substitute font to follow it.
  const Cell = cellOf(text({ fontFamily: "Ubuntu-Bold" }, { props: { label: "עונה 2" } }));
  const screen = await render(
    <CellStage language="he">
      <Cell item={{ id: "a" }} state="default" />
    </CellStage>,
  );
  // The font has no Hebrew letters, so the browser looks for another one of this weight.
  await expect.element(screen.getByText("עונה 2")).toHaveStyle({ fontWeight: "700" });
});

/** A screen that opens as in the running app; `meanwhile` is called between its drawing and its effects. */
function createScreen(content: ReactNode, meanwhile: () => void) {
  // Each drawing of Screen replaces this function with one that sets its state.
  let open = () => {};
  function Screen() {
    const [isOpen, setIsOpen] = useState(false);
    open = () => setIsOpen(true);
    // React runs layout effects after the tree is in the page and, as a rule, before the effects
    // of useEffect. A change made here therefore comes after the cell has read its state and
    // before it subscribes in such an effect.
    useLayoutEffect(() => {
      if (isOpen) meanwhile();
    }, [isOpen]);
    return isOpen && content;
  }
  // The variable is looked up at the time of the call. Returning its value directly would hand out
  // the empty function from before the first drawing.
  return { Screen, open: () => open() };
}

test("an action's state shows although it changes while its cell is drawn", async () => {
  const favourites = createFavourites();
  const Cell = cellOf(
    text({}, { props: { label: { context: "favourites" } }, data: [entryAs("entry")] }),
  );
  // A cell that subscribes only in an effect gets no call for this change, so it must compare the
  // state once more when it subscribes.
  const { Screen, open } = createScreen(<Cell item={{ id: "a" }} state="default" />, () =>
    favourites.add({ id: "a" }),
  );
  const screen = await render(
    <CellStage actions={{ favourites: favourites.action }}>
      <Screen />
    </CellStage>,
  );
  open();
  await expect.element(screen.getByText("Remove")).toBeVisible();
});

test("an action's state belongs to its entry, also in a reused cell", async () => {
  const favourites = createFavourites("b");
  // The favourites' label is a single string, so the name "label_1" has no influence on the text.
  const Cell = cellOf(
    text(
      {},
      { props: { label: { context: "favourites", name: "label_1" } }, data: [entryAs("entry")] },
    ),
  );
  const drawn = (id: string) => (
    <CellStage actions={{ favourites: favourites.action }}>
      <Cell item={{ id }} state="default" />
    </CellStage>
  );
  const screen = await render(drawn("a"));
  await expect.element(screen.getByText("Add")).toBeVisible();
  await screen.rerender(drawn("b"));
  await expect.element(screen.getByText("Remove")).toBeVisible();
  await screen.rerender(drawn("c"));
  // This news concerns "a" while the cell shows "c", so the text must remain "Add" until "c"
  // itself is added.
  favourites.add({ id: "a" });
  await expect.element(screen.getByText("Add")).toBeVisible();
  favourites.add({ id: "c" });
  await expect.element(screen.getByText("Remove")).toBeVisible();
  await screen.unmount();
  expect(favourites.listeners.size).toBe(0);
});

/**
 * Finds the first descendant with this look. The comparison is between strings, so the value must
 * be written as the browser computes it, such as "40px".
 */
const looksLike = (container: HTMLElement, property: "width" | "backgroundColor", value: string) =>
  [...container.querySelectorAll<HTMLElement>("*")].find(
    (element) => getComputedStyle(element)[property] === value,
  );

test("a picture that does not load gives way to the placeholder, and the next entry's picture shows", async () => {
  const Cell = cellOf(
    image(
      { width: 40, height: 20 },
      {
        data: [{ propName: "uri", func: "path", args: ["picture"] }],
        props: { placeholderImage: `${PIXEL}#placeholder` },
      },
    ),
  );
  const drawn = (id: string, picture?: string) => (
    <CellStage>
      <Cell item={{ id, picture }} state="default" />
    </CellStage>
  );
  // The address is well formed but its content is no picture, so the img element reports an error
  // and the placeholder follows.
  const screen = await render(drawn("a", "data:image/png;base64,broken"));
  const address = () => screen.container.querySelector("img")?.src;
  await expect.poll(address).toBe(`${PIXEL}#placeholder`);
  await screen.rerender(drawn("b", `${PIXEL}#b`));
  // Checked without polling: the failure of entry "a" must not stick to the reused cell for even
  // one drawing.
  expect(address()).toBe(`${PIXEL}#b`);
  await screen.rerender(drawn("c", "picture.png"));
  // For a bare file name no img element is expected, not even one with the placeholder, yet the
  // box of 40 pixels keeps its place.
  expect(address()).toBeUndefined();
  expect(looksLike(screen.container, "width", "40px")).toBeDefined();
});

/**
 * Written as getComputedStyle returns it, so that looksLike can find the bar by its colour.
 */
const FILLED = "rgb(1, 2, 3)";

// Percentages are cut, not rounded: 0.456 gives 45. In floating point 0.57 * 100 is slightly below
// 57, so cutting the bare product would give 56. Text counts as a number, 1.2 stops at 100, and a
// negative or absent progress leaves no bar because of hideUnwatched.
test.each([
  [0.456, 45],
  [0.57, 57],
  ["0.5", 50],
  [1.2, 100],
  [-0.3, undefined],
  [undefined, undefined],
])(
  "an entry watched to %s has a bar of %s percent, from the side where reading starts",
  async (progress, width) => {
    const getDecoratedItem = (entry: FeedEntry) => ({ ...entry, extensions: { progress } });
    const Cell = cellOf(
      progressBar(
        { height: "100%", backgroundColor: FILLED },
        {
          data: [entryAs("item")],
          props: { hideUnwatched: true, containerStyles: { width: 100, height: 4 } },
        },
      ),
    );
    const { container } = await render(
      <CellStage actions={{ "continue-watching": { getDecoratedItem } }}>
        <Cell item={{ id: "a" }} state="default" />
      </CellStage>,
    );
    const bar = looksLike(container, "backgroundColor", FILLED);
    expect(bar?.offsetWidth).toBe(width);
    // The container is 100 pixels wide, so percent and pixels agree. Where no bar is expected,
    // "width && 0" stays undefined, just as the offset of a bar that was not found.
    expect(bar?.offsetLeft).toBe(width && 0);
    // Turning the direction after the drawing moves the bar by layout alone: one of 45 pixels then
    // starts at 55.
    container.dir = "rtl";
    expect(bar?.offsetLeft).toBe(width && 100 - width);
  },
);

test("a bar shows the position that is stored while its cell is drawn, and each later one", async () => {
  let progress = 0.2;
  const listeners = new Set<() => void>();
  // Listeners get no value with the call, so the new progress must be in place before they ask for
  // the decorated entry again.
  const store = (value: number) => {
    progress = value;
    for (const listener of listeners) listener();
  };
  const action: ActionContextValue = {
    getDecoratedItem: (entry) => ({ ...entry, extensions: { progress } }),
    addDataSourceListener(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
  const Cell = cellOf(
    progressBar(
      { height: 4, backgroundColor: FILLED },
      { data: [entryAs("item")], props: { containerStyles: { width: 100 } } },
    ),
  );
  // Stores 0.5 after the cell was drawn with 0.2 but before its effects, so the first expected
  // width is 50 and not 20.
  const { Screen, open } = createScreen(<Cell item={{ id: "a" }} state="default" />, () =>
    store(0.5),
  );
  const { container } = await render(
    <CellStage actions={{ "continue-watching": action }}>
      <Screen />
    </CellStage>,
  );
  const width = () => looksLike(container, "backgroundColor", FILLED)?.offsetWidth;
  open();
  await expect.poll(width).toBe(50);
  store(0.8);
  await expect.poll(width).toBe(80);
});

/** Two cells side by side, each with two buttons that run an action. */
function Row({ Cell, first }: { Cell: CellRenderer; first: RefObject<FocusElement | null> }) {
  // The first ref comes from the test, which uses it to set the focus from outside. At both ends
  // of the row the neighbour's index finds nothing, so there is no next element on that side.
  const refs = [first, useRef<FocusElement>(null)];
  return refs.map((ref, index) => (
    <Focusable
      // biome-ignore lint/suspicious/noArrayIndexKey: the row never changes
      key={index}
      id={`cell-${index}`}
      nextFocusLeft={refs[index - 1]}
      nextFocusRight={refs[index + 1]}
      ref={ref}
    >
      {(focused, parentFocus) => (
        <CellFocus focused={focused} parentFocus={parentFocus}>
          {(isFocused) => <Cell item={{ id: "entry" }} state={isFocused ? "focused" : "default"} />}
        </CellFocus>
      )}
    </Focusable>
  ));
}

// Hebrew reads from right to left, so the same way through the buttons takes the opposite keys.
test.each([
  { language: "en", onwards: "right", back: "left" },
  { language: "he", onwards: "left", back: "right" },
] as const)(
  "a focused cell hands the focus to its buttons, and stays focused with them ($language)",
  async ({ language, onwards, back }) => {
    // Replaces the host from beforeEach, because this test also needs the host's language to match
    // the stage's.
    installHost(createMemoryHost({ os: "android", isTV: true, language }));
    const { action } = createFavourites();
    const button = (suffixId: string) =>
      focusableView(
        {},
        { data: [entryAs("item")], props: { suffixId, pluginIdentifier: "favourites" } },
      );
    // The filled or hollow dot puts each cell's state into the page's text, where it can be read
    // together with the focus.
    const tree = (state: "default" | "focused") => [
      view(
        {},
        text({}, { props: { label: state === "focused" ? "●" : "○" } }),
        focusableContainer({}, { props: { state, buttonsCount: 2 } }, [
          button("play"),
          button("keep"),
        ]),
      ),
    ];
    const Cell = inStates({ default: tree("default"), focused: tree("focused") });
    expect(Cell.hasFocusableInside({ id: "a" })).toBe(true);
    const first = createRef<FocusElement>();
    const { container } = await render(
      <CellStage actions={{ favourites: action }} language={language}>
        <Row Cell={Cell} first={first} />
      </CellStage>,
    );
    // Acts as a key of the remote control: it takes the neighbour from the focused element's own
    // props and passes the direction on.
    const press = (direction: Direction) => {
      const { nextFocusLeft, nextFocusRight } = focusManager.focused?.props ?? {};
      focusManager.setFocus(direction === "left" ? nextFocusLeft : nextFocusRight, { direction });
    };
    // Focus and text are polled as a pair, so both have to be right at the same moment.
    const expectFocus = (id: string, cells: string) =>
      expect
        .poll(() => [focusManager.focused?.props.id, container.textContent])
        .toEqual([id, cells]);

    // The focus is set on the cell but lands on its first button, whose id joins the suffix and
    // the cell's id.
    focusManager.setFocus(first);
    await expectFocus("play--cell-0", "●○");
    press(onwards);
    await expectFocus("keep--cell-0", "●○");
    press(onwards);
    await expectFocus("play--cell-1", "○●");
    // Going back enters the first cell anew at "play", not at "keep", where the focus had left it.
    press(back);
    await expectFocus("play--cell-0", "●○");
    focusManager.focused?.onPress(focusManager.focused);
    expect(action.invokeAction).toHaveBeenCalledWith({ id: "entry" });
  },
);
