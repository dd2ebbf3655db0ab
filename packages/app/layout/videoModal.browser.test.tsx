/*
 * Checks the modal that plays films above the screens: its size and place, its full screen and
 * minimised modes, and the hooks that must answer before a film opens. The hook plugin in openApp
 * never answers by itself but stores its callback, so each test decides when and how a film goes
 * on, mostly through start. The tests drive the app through a navigator that the drawn screen
 * keeps up to date.
 */
import { ORIENTATIONS } from "@sunvale/foundation/device/orientation";
import { resizeWindow } from "@sunvale/foundation/device/testing/resizeWindow";
import type { Navigator } from "@sunvale/foundation/navigation/model";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { setAppLaunched, setAppReady } from "@sunvale/foundation/store/appState";
import type { PlayerControllerProps } from "@sunvale/plugins/player/core/model";
import { createStage } from "@sunvale/rendering/screens/testing/stage";
import { Text, View } from "react-native";
import { beforeAll, beforeEach, expect, test } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { loadMobileParts } from "../creation/mobileParts";
import { NavigationProvider } from "../navigation/NavigationProvider";
import { Layout } from "./Layout";

/**
 * A hook reports three outcomes with this: success, perhaps with a payload; a refusal, without
 * success or error; and a failure, with an error.
 */
type Answer = (result: { success: boolean; payload?: unknown; error?: unknown }) => void;

/**
 * Takes exactly the size it is given, so measuring it shows what the modal assigned to the player.
 */
const Player = ({ entry, style }: PlayerControllerProps) => (
  <View style={{ width: Number(style.width), height: Number(style.height) }} testID="film">
    <Text>{entry.title}</Text>
  </View>
);

/**
 * The type "video" is mapped to the player screen in openApp; tests override it to reach an
 * ordinary screen.
 */
const film = (id: string, extensions = {}) => ({
  id,
  title: `Film ${id}`,
  type: { value: "video" },
  extensions,
});

const tabs = { id: "tabs", category: "menu", navigation_type: "tabs", nav_items: [] };

/**
 * Set again on each draw of the screen, so read it afresh after a navigation.
 */
let navigator: Navigator;
/** The callbacks of hooks that wait for an answer, by the id of their film. */
let hooks: Map<unknown, Answer>;

beforeAll(loadMobileParts);

beforeEach(async () => {
  // A new map for each test, so that no callback of an earlier one can be answered by mistake.
  hooks = new Map();
  await resizeWindow(390, 844);
});

async function openApp() {
  const hook = {
    hasPlayerHook: true,
    isFlowBlocker: () => true,
    run: (entry: { id: unknown }, callback: Answer) => void hooks.set(entry.id, callback),
  };
  const { Stage, store, host } = createStage({
    isTV: false,
    layout: {
      screens: [
        { id: "home", type: "general_content", home: true, navigations: [tabs] },
        { id: "player", type: "simple", styles: { use_video_modal: true, minimised_height: "60" } },
        { id: "series", type: "general_content" },
        { id: "broken", type: "general_content" },
      ],
      navigations: [tabs],
      content_types: {
        video: { screen_id: "player" },
        series: { screen_id: "series" },
        broken: { screen_id: "broken" },
      },
    },
    plugins: [
      { name: "simple", identifier: "simple", type: "player", module: Player },
      { name: "hook", identifier: "hook", type: "general", module: hook },
    ],
  });
  store.dispatch(setAppReady());
  store.dispatch(setAppLaunched());
  const Screen = () => {
    // Must come before the throw, so that the tests also hold the navigator of the screen that
    // fails.
    navigator = useNavigation();
    if (navigator.currentRoute.endsWith("broken")) throw new Error("no code");
    return <Text>{navigator.currentRoute}</Text>;
  };
  await render(
    <Stage>
      <NavigationProvider>
        <Layout>
          <Screen />
        </Layout>
      </NavigationProvider>
    </Stage>,
  );
  await expect.poll(() => navigator.currentRoute).toBe("/river/home");
  // Lists one value for every event sent to the host, even one without an orientation, so an empty
  // list means that nothing was sent at all.
  const asked = () => host.sentEvents.map(({ payload }) => payload.orientation);
  const pressBack = () => host.events.send("onTvKeyDown", { keyCode: 4, repeat: 0 });
  // The result of back tells whether a handler took the press, while pressBack sends the key as an
  // event of the host and returns no such answer.
  return { back: () => host.backHandlers.emit(), pressBack, asked };
}

async function start(id: string, payload?: object) {
  // The first film also waits for the player's code.
  await expect.poll(() => hooks.has(id)).toBe(true);
  hooks.get(id)?.({ success: true, payload });
  // Forgets the answered callback, so that hooks.has(id) becomes true again only when the hook
  // runs anew for the same film.
  hooks.delete(id);
}

const layer = page.getByTestId("video-modal");
/**
 * Gives x, y, width and height, in this order.
 */
const placeOf = async (element: typeof layer) => {
  await expect.element(element).toBeInTheDocument();
  const { x, y, width, height } = element.element().getBoundingClientRect();
  return [x, y, width, height];
};

// Minimised, the film is 60 high, as the player screen's minimised_height says, and 56 stay free
// beneath it: 844 - 56 - 60 = 728. Once it is small, Back is no longer taken by the modal, and
// none of this asks the phone to turn.
test("a film plays above the screens, and Back leaves it playing below them", async () => {
  const { back, asked } = await openApp();
  navigator.push(film("1"));
  await start("1");
  await expect.element(page.getByText("Film 1")).toBeInTheDocument();
  expect([await placeOf(layer), await placeOf(page.getByTestId("film"))]).toEqual([
    [0, 0, 390, 844],
    [0, 0, 390, 844],
  ]);
  await expect.poll(back).toBe(true);
  await expect.poll(() => placeOf(layer)).toEqual([0, 844 - 56 - 60, 390, 60]);
  expect(await placeOf(page.getByTestId("film"))).toEqual([0, 728, 390, 60]);
  expect(back()).toBe(false);
  expect(asked()).toEqual([]);
});

// The state is read once, before the calls. A plugin that holds on to this object must see the new
// values in it, so it has to stay the same object.
test("plugins can read the progress of the countdown to the next film, which draws nothing", async () => {
  await openApp();
  const { videoModalState } = navigator;
  navigator.setPlayNextPercentsOfComplete(40);
  expect(videoModalState.playNextPercentsOfComplete).toBe(40);
  navigator.resetPlayNextPercentsOfComplete();
  expect(videoModalState.playNextPercentsOfComplete).toBeNull();
  expect(navigator.videoModalState).toBe(videoModalState);
});

test.each([
  ["that asks for it", 390, 844, { initial_player_state: "fullscreen" }],
  ["on a phone that lies already", 844, 390, {}],
])("a film %s opens full screen, which is for the screen to lie", async (...row) => {
  // The first cell only completes the title of the test. In the second row the window is wider
  // than high, which is enough for full screen without any extension.
  const [, width, height, extensions] = row;
  await resizeWindow(width, height);
  const { asked } = await openApp();
  navigator.push(film("1", extensions));
  await start("1");
  await expect.element(page.getByTestId("film")).toBeInTheDocument();
  await expect.poll(() => navigator.videoModalState.mode).toBe("FULLSCREEN");
  await expect.poll(asked).toEqual([ORIENTATIONS.landscapeSensor]);
});

// Films 2 and 3 carry the same extension. Film 2 is pushed and gets full screen; film 3 replaces
// the minimised one with an explicit mode, which outweighs the extension.
test("a film that asks for full screen gets it while another one plays, unless it follows that one", async () => {
  await openApp();
  navigator.push(film("1"));
  await start("1");
  await expect.element(page.getByText("Film 1")).toBeInTheDocument();
  const extensions = { initial_player_state: "fullscreen" };
  navigator.push(film("2", extensions));
  await start("2");
  await expect.element(page.getByText("Film 2")).toBeInTheDocument();
  await expect.poll(() => navigator.videoModalState.mode).toBe("FULLSCREEN");
  navigator.minimiseVideoModal();
  navigator.replaceTop(film("3", extensions), { mode: "MINIMIZED" });
  await start("3");
  await expect.element(page.getByText("Film 3")).toBeInTheDocument();
  await expect.poll(() => navigator.videoModalState.mode).toBe("MINIMIZED");
});

// The second item has a feed of its own but opens the series screen instead of the player, so the
// address of film 1 must remain.
test("screens that open beside a film do not change which film follows it", async () => {
  await openApp();
  navigator.push(film("1", { play_next_feed_url: "after 1" }));
  await start("1");
  const other = { ...film("2", { play_next_feed_url: "after 2" }), type: { value: "series" } };
  navigator.push(other);
  await expect.element(page.getByText("/river/series")).toBeInTheDocument();
  expect(navigator.videoModalState.playNextItemUrl).toBe("after 1");
});

test("a film plays on beside a screen that fails, which Back leaves", async () => {
  const { pressBack } = await openApp();
  navigator.push(film("1"));
  await start("1");
  await expect.element(page.getByText("Film 1")).toBeInTheDocument();
  // Kept to compare the element itself at the end: an equal but new one would mean that the player
  // was mounted again and the film interrupted.
  const drawn = page.getByTestId("film").element();
  navigator.push({ ...film("2"), type: { value: "broken" } });
  await expect.element(page.getByText("Something went wrong")).toBeInTheDocument();
  pressBack();
  await expect.element(page.getByText("/river/home")).toBeInTheDocument();
  expect(page.getByTestId("film").element()).toBe(drawn);
});

test("another film waits for its own hooks, while the one before is gone", async () => {
  await openApp();
  navigator.push(film("1"));
  await start("1");
  await expect.element(page.getByText("Film 1")).toBeInTheDocument();
  // Film 1 comes round a second time to show that its hooks run again although they have passed
  // before.
  for (const id of ["2", "1"]) {
    // The item that would have followed the previous film must not follow this one.
    navigator.setPlayNextItem(film("next"));
    navigator.push(film(id));
    await expect.poll(() => hooks.has(id)).toBe(true);
    expect(page.getByTestId("film").elements()).toEqual([]);
    // The payload has another title and the type "series". The new title must show up in the
    // player, so the payload replaces the entry without sending the viewer to the series screen.
    const fresh = { ...film("from the service"), type: { value: "series" } };
    await start(id, { ...fresh, title: `Signed ${id}` });
    await expect.element(page.getByText(`Signed ${id}`)).toBeInTheDocument();
    expect(navigator.videoModalState.playNextItem).toBeNull();
  }
  expect(hooks.size).toBe(0);
});

// Each row ends the wait in its own way. The last leaves the hook unanswered and goes back, for
// which it needs the function that openApp returns.
test.each<[string, (back: () => boolean) => unknown]>([
  ["refuses it", () => hooks.get("1")?.({ success: false })],
  ["fails", () => hooks.get("1")?.({ success: false, error: new Error("no stream") })],
  ["takes longer than the viewer waits", (back) => back()],
])("a film does not open when a hook %s", async (_, end) => {
  const { back } = await openApp();
  navigator.push(film("1"));
  await expect.poll(() => hooks.has("1")).toBe(true);
  end(back);
  await expect.poll(() => layer.elements()).toEqual([]);
  expect(navigator.videoModalState.visible).toBe(false);
  expect(navigator.currentRoute).toBe("/river/home");
});
