import type { NavItem } from "@sunvale/config/formats";
import type { Navigator } from "@sunvale/foundation/navigation/model";
import { focusEngine } from "@sunvale/host/focus/pageEngine";
import { Focusable } from "@sunvale/rendering/focus/Focusable";
import { FocusableList } from "@sunvale/rendering/focus/FocusableList";
import { focusManager } from "@sunvale/rendering/focus/focusManager";
import { CONTENT_ID, focusTrails } from "@sunvale/rendering/focus/focusTrails";
import { answerMenuButton } from "@sunvale/rendering/focus/TVEventHandlerComponent";
import { focusManager as systemFocus } from "@sunvale/rendering/focus/tvos/focusManager";
import { followSystemFocus } from "@sunvale/rendering/focus/tvos/systemFocus";
import type { FocusElement } from "@sunvale/rendering/model";
import { createStage, focusedId, press } from "@sunvale/rendering/screens/testing/stage";
import { createRef, Fragment, type ReactNode, useState } from "react";
import { flushSync } from "react-dom";
import { View } from "react-native";
import { expect, onTestFinished, test } from "vitest";
import { render } from "vitest-browser-react";
import { DefaultNavigation } from "./DefaultNavigation";

const item = (id: string, type: string, target = id): NavItem => ({
  id,
  type,
  title: id,
  data: { target },
});
const ITEMS = [
  item("home", "label"),
  item("films", "label"),
  item("again", "label", "films"),
  item("hidden", "nav_screen"),
  item("search", "tv_right_button"),
].map((each, position) => ({ ...each, position: position + 1 }));

followSystemFocus();

/** Runs an action, draws what it changes at once, as for a key, and waits for what follows from that. */
async function after(action: () => unknown) {
  flushSync(action);
  await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
}

/** Draws the menu above a cell, with the focus in the menu. */
async function openMenu(selected: string, own: Partial<Navigator> = {}) {
  const screens = ["home", "films", "search"].map((id) => ({
    id,
    type: "general_content",
    home: id === "home",
  }));
  const activeRiver = screens.find(({ id }) => id === selected);
  const layout = { screens };
  const stage = createStage({ os: "ios", layout, navigator: { activeRiver, ...own } });
  Object.assign(stage.host, { focusableManager: focusEngine });
  const cell = createRef<FocusElement>();
  const view = await render(
    <>
      <Focusable id="navbar" ref={createRef<FocusElement>()}>
        {() => (
          <DefaultNavigation
            focused
            isVisible
            navigationProps={{ selected, title: null, nav_items: ITEMS }}
            parentFocus={{}}
          />
        )}
      </Focusable>
      <Focusable id="cell" ref={cell}>
        {() => <View style={{ position: "absolute", top: 500, width: 1900, height: 100 }} />}
      </Focusable>
      <Focusable id="empty" isArea ref={createRef<FocusElement>()}>
        {() => <View style={{ position: "absolute", top: 700, width: 1900, height: 100 }} />}
      </Focusable>
    </>,
    { wrapper: stage.Stage },
  );
  return { ...stage, view, cell };
}

const deeper = { canGoBack: () => true };
const linked = { screenData: { isDeepLink: true } };

test.each<[string, string, "menu" | "cell", Partial<Navigator>, string[]]>([
  ["leads out of the app from home's menu", "home", "menu", {}, ["out"]],
  ["leads home from the menu of a section", "films", "menu", {}, ["home"]],
  ["leads to the menu first", "films", "cell", {}, ["films.films", "home"]],
  ["leads to the menu first from home that a link opened", "home", "cell", linked, ["home.home"]],
  ["leads back from a deeper screen", "films", "cell", deeper, ["back"]],
  ["leads home from what a link has opened", "films", "cell", { ...deeper, ...linked }, ["home"]],
  ["leads home from an unknown screen", "home", "cell", { ...deeper, ...linked }, ["home"]],
])("the Menu button %s", async (_, selected, start, own, expected) => {
  const { host, navigator, cell } = await openMenu(selected, own);
  if (start === "cell") await after(() => focusManager.setFocus(cell));
  const steps: (string | undefined)[] = [];
  for (const _step of expected) {
    const before = focusedId();
    await after(() => answerMenuButton());
    if (host.sentEvents.some(({ name }) => name === "moveAppToBackground")) steps.push("out");
    else if (navigator.goHome.mock.calls.length > 0) steps.push("home");
    else if (navigator.goBack.mock.calls.length > 0) steps.push("back");
    else if (before !== focusedId()) steps.push(focusedId());
  }
  expect(steps).toEqual(expected);
});

test("the arrows move through Apple TV's menu, and a press opens a section and is reported", async () => {
  const { host, navigator, view } = await openMenu("films");
  expect(focusedId()).toBe("films.films");
  expect(view.container.textContent).not.toMatch(/hidden/i);
  await after(() => focusEngine.move("left"));
  await press("enter");
  expect(navigator.replace).toHaveBeenCalledWith(expect.objectContaining({ id: "home" }));
  const item = { "Item Type": "label", "Item Name": "home", "Item ID": "home" };
  expect(host.analyticsEvents).toEqual([
    { name: "Tap Menu Item", payload: { "Item Number": "1", ...item, "Home Screen": "YES" } },
    { name: "Home Screen: Viewed", payload: null },
  ]);
  for (const _step of [1, 2, 3]) await after(() => focusEngine.move("right"));
  expect(focusedId()).toBe("search.search");
  await after(() => focusEngine.move("down"));
  expect(focusedId()).toBe("cell");
  await after(() => focusEngine.move("down"));
  expect(focusedId(), "nothing below can show the focus").toBe("cell");
  await after(() => focusEngine.move("up"));
  expect(focusedId(), "the current section comes first").toBe("films.films");
});

const ROW = (
  <FocusableList
    data={[{ id: "top" }, { id: "bottom" }]}
    id="row"
    keyExtractor={({ id }) => id}
    renderItem={() => null}
    withStateMemory={false}
  />
);

/** Draws a menu above the content, and notes the ids for which the app asks the system's focus. */
async function drawBelowMenu(content: ReactNode) {
  const { host, Stage } = createStage({ os: "ios" });
  const menu = createRef<FocusElement>();
  await render(
    <>
      <Focusable id="navbar" ref={menu}>
        {() =>
          ["home", "films"].map((id) => (
            <Focusable id={id} key={id} preferredFocus={id === "films"} ref={createRef()}>
              {() => null}
            </Focusable>
          ))
        }
      </Focusable>
      <Focusable id={CONTENT_ID} isArea ref={createRef()}>
        {() => content}
      </Focusable>
    </>,
    { wrapper: Stage },
  );
  const requests: string[] = [];
  const forceFocus = (_group: string, id: string) => void requests.push(id);
  Object.assign(host, { focusableManager: { ...focusEngine, forceFocus } });
  return { menu, requests };
}

test.each([
  ["the content", ROW],
  [
    "a part of the content",
    <Focusable id="part" isArea key="part" ref={createRef()}>
      {() => ROW}
    </Focusable>,
  ],
])(
  "the way into the menu leads to the open section, and the way back to the top of %s",
  async (_, content) => {
    const { requests } = await drawBelowMenu(content);
    const report = (id: string) => after(() => systemFocus.setFocus(id));

    await report("row--bottom");
    await report("home");
    expect(focusedId(), "from the content to the open section").toBe("films");
    expect(requests.splice(0)).toEqual(["films"]);
    await report("films");
    await report("row--bottom");
    expect(focusedId(), "from the menu to the top").toBe("row--top");
    await report("row--top");
    await after(() => systemFocus.forceFocusableFocus("", "home"));
    await report("home");
    expect(focusedId(), "the app asked for it").toBe("home");

    for (const id of ["row--top", "row--bottom"]) await report(id);
    focusTrails.keep(focusManager.focused);
    await after(() => systemFocus.forceFocusableFocus("", "row--bottom"));
    await report("home");
    expect(focusedId(), "the system hears of the way back late").toBe("row--bottom");
    await report("row--bottom");
    await report("home");
    expect(focusedId(), "the viewer has moved on").toBe("films");
  },
);

test("the focus goes to the open section in the menu when the content has nothing left to focus", async () => {
  const { menu, requests } = await drawBelowMenu(null);
  await after(() => focusManager.updateFocusedSilently(menu.current));
  await after(() => systemFocus.setFocus(CONTENT_ID));
  expect(requests).toEqual(["films"]);
});

test.each([
  { place: "the menu", arrives: "films", next: "home" },
  { place: "another row", arrives: "beside", next: "row--top" },
])(
  "in $place, to which the app leads viewers whose film is gone, the focus follows swipes that are no arrow keys",
  async ({ arrives, next }) => {
    const beside = createRef<FocusElement>();
    const { menu } = await drawBelowMenu(
      <>
        {ROW}
        <Focusable id="beside" ref={beside}>
          {() => null}
        </Focusable>
      </>,
    );
    await after(() => systemFocus.setFocus("row--bottom"));
    focusTrails.keep(focusManager.focused);
    await after(() => focusManager.setFocus(arrives === "beside" ? beside : menu));
    await after(() => systemFocus.setFocus(arrives));
    await after(() => systemFocus.setFocus(next));
    expect(focusedId()).toBe(next);
  },
);

test.each([
  { others: null, rests: [CONTENT_ID, "home"] },
  {
    others: (
      <Focusable id="other" key="other" ref={createRef()}>
        {() => null}
      </Focusable>
    ),
    rests: ["other", "home"],
  },
])(
  "the focus comes back to a film that is drawn late, although the system's focus rests on $rests until then",
  async ({ others, rests }) => {
    let draw = (_isLoaded: boolean) => {};
    function Screen() {
      const [isLoaded, setIsLoaded] = useState(true);
      draw = setIsLoaded;
      return [others, isLoaded && <Fragment key="row">{ROW}</Fragment>];
    }
    onTestFinished(focusTrails.end);
    await drawBelowMenu(<Screen />);
    await after(() => systemFocus.setFocus("row--bottom"));
    focusTrails.keep(focusManager.focused);
    await after(() => draw(false));
    for (const id of rests) await after(() => systemFocus.setFocus(id));
    await after(() => draw(true));
    expect(focusedId()).toBe("row--bottom");
  },
);

test("the focus comes back to a list although another one on the screen has the same id", async () => {
  const { host, Stage } = createStage({ os: "ios" });
  const first = createRef<FocusElement>();
  await render(
    <Focusable id={CONTENT_ID} isArea ref={createRef()}>
      {() => (
        <>
          <Focusable id="first" isArea ref={first}>
            {() => ROW}
          </Focusable>
          <Focusable id="second" isArea ref={createRef()}>
            {() => ROW}
          </Focusable>
        </>
      )}
    </Focusable>,
    { wrapper: Stage },
  );
  Object.assign(host, { focusableManager: focusEngine });
  await after(() => systemFocus.setFocus("row--bottom"));
  focusTrails.keep(focusManager.focused);
  await after(() => focusManager.setFocus(first));
  expect(focusedId()).toBe("row--top");
});

test("the focus comes back into a plugin's component that holds two lists", async () => {
  const { host, Stage } = createStage({ os: "ios" });
  const content = createRef<FocusElement>();
  await render(
    <Focusable id={CONTENT_ID} isArea ref={content}>
      {() => (
        <FocusableList
          data={[{ id: "plugin" }]}
          focusableItemProps={{ isArea: true }}
          id="screen"
          renderItem={() => [ROW, <FocusableList id="empty" key="empty" renderItem={() => null} />]}
        />
      )}
    </Focusable>,
    { wrapper: Stage },
  );
  Object.assign(host, { focusableManager: focusEngine });
  await after(() => focusManager.updateFocusedSilently(content.current));
  await after(() => focusManager.setFocus(content));
  focusTrails.keep(focusManager.focused?.scope?.element ?? null);
  await after(() => systemFocus.forceFocusableFocus("", "screen--plugin"));
  expect(focusedId()).toBe("row--top");
});
