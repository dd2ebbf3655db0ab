/*
 * Draws films through `drawFilm`, with small marked views as controls and overlay, and reads the
 * page to see which layers are there, in what order and with which styles. Tests that need
 * controls register their own before drawing. The option sets build on each other and are spread
 * into the cases.
 */
import { exportPlugin } from "@sunvale/foundation/plugins/pluginTypes";
import { View } from "react-native";
import { afterEach, expect, test } from "vitest";
import { registerTransportControls, type TransportControlsProps } from "./controlsPort";
import { drawFilm, FILM } from "./testing/scriptedFilm";

const Overlay = () => <View testID="overlay" />;
const OVERLAY = exportPlugin("next", { PlayNextOverlay: Overlay }, "player_overlay", "next");

// The registration lives in a module variable and would otherwise carry over into the next test.
afterEach(() => registerTransportControls(undefined));

const PHONE = { isTV: false } as const;
/**
 * A next film that is merely due leaves the controls in place. Once it is also running, as in
 * `NEXT`, they go, unless the player is docked.
 */
const DUE = { isPlayNextDue: true } as const;
const NEXT = { ...DUE, isRunningPlayNext: true } as const;
const AUDIO = { entry: { ...FILM, type: { value: "audio" } } };

// Names are listed in page order, from back to front. The Apple TV cases set just `os`, because
// `drawFilm` draws for a television unless told otherwise.
test.each([
  ["a film", {}, ["view", "controls"]],
  ["a film whose next one is not known yet", DUE, ["view", "controls", "overlay"]],
  ["a film that makes way for the next", NEXT, ["view", "overlay"]],
  [
    "the same, docked",
    { ...PHONE, ...NEXT, docked: true, isModal: true, fullscreen: false, inline: true },
    ["view", "controls", "overlay"],
  ],
  ["a film without controls", { hideTransportControls: true }, ["view"]],
  ["a film on an Apple TV", { os: "ios" }, ["view"]],
  ["the same, with the next over it", { os: "ios", ...NEXT }, ["view", "view > overlay"]],
  ["a film that is cast", { castAction: { state: { connected: true } } }, ["controls"]],
])("draws %s", async (_, options, layers) => {
  registerTransportControls(() => <View testID="controls" />);
  await drawFilm({ ...options, plugins: [OVERLAY] });
  // Other test ids are dropped. The search for an enclosing view starts at the parent, since
  // `closest` would otherwise match the view itself.
  const drawn = [...document.querySelectorAll("[data-testid]")].flatMap((element) => {
    const name = element.getAttribute("data-testid") ?? "";
    const isInView = element.parentElement?.closest("[data-testid=view]");
    if (!["view", "controls", "overlay"].includes(name)) return [];
    return isInView ? `view > ${name}` : name;
  });
  expect(drawn).toEqual(layers);
});

test("the plugin that shows what comes next may be the overlay itself", async () => {
  // This module has no `PlayNextOverlay` member, so the lookup falls back to the module itself.
  await drawFilm({ ...NEXT, plugins: [exportPlugin("next", Overlay, "player_overlay", "next")] });
  expect(document.querySelector("[data-testid=overlay]")).not.toBeNull();
});

test("controls know how the film is shown, and where it is cast to", async () => {
  const drawn: TransportControlsProps[] = [];
  registerTransportControls((props) => {
    drawn.push(props);
    return null;
  });
  const castAction = { state: { connected: false, friendlyStatus: "On the big screen" } };
  await drawFilm({ castAction, fullscreen: true, inline: true, docked: true });
  // `inline` and `docked` go in as true and come out as false, because fullscreen overrules both.
  expect(drawn.at(-1)).toMatchObject({
    playerContent: FILM,
    playerDimensions: { width: "100%", height: "100%" },
    inline: false,
    docked: false,
    extraInfoText: "On the big screen",
    controlsAlwaysVisible: false,
  });
});

test.each([
  ["a television", {}, "rgba(0, 0, 0, 0)"],
  ["a phone", PHONE, "rgb(0, 0, 0)"],
])("what can only be heard lies over its picture on %s", async (_, options, color) => {
  await drawFilm({ ...options, ...AUDIO });
  const view = document.querySelector("[data-testid=view]");
  expect(view && getComputedStyle(view).position).toBe("absolute");
  // The direct parent is the box coloured by `boxStyle`: transparent on a television, so that the
  // picture behind it shows, and black on a phone.
  const box = view?.parentElement;
  expect(box && getComputedStyle(box).backgroundColor).toBe(color);
});
