/*
 * Draws the wrapper in a real browser window and measures where the film and its details end up.
 * `draw` sets the window's size, the platform, the store and the insets, then returns locators for
 * both parts. The cases vary the window and the player's flags, and compare positions in pixels.
 */
import { NO_INSETS, SafeAreaInsetsContext } from "@sunvale/foundation/device/safeArea";
import { resizeWindow } from "@sunvale/foundation/device/testing/resizeWindow";
import { orvoPipesRequestComplete } from "@sunvale/foundation/pipes/feeds";
import { exportPlugin } from "@sunvale/foundation/plugins/pluginTypes";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { OrvoUIComponent } from "@sunvale/rendering/screens/OrvoUIComponent";
import { registerPhoneScreen } from "@sunvale/rendering/screens/phoneScreenPort";
import { createStage } from "@sunvale/rendering/screens/testing/stage";
import { MobileComponentsMap } from "@sunvale/rendering/screens/touch/MobileComponentsMap";
import { ScreenScroll } from "@sunvale/rendering/screens/touch/ScreenScroll";
import type { ComponentProps } from "react";
import { View } from "react-native";
import { expect, test } from "vitest";
import type { Locator } from "vitest/browser";
import { render } from "vitest-browser-react";
import { PlayerWrapper } from "./PlayerWrapper";

registerPhoneScreen({ ComponentsMap: MobileComponentsMap, Scroll: ScreenScroll });

const About = OrvoUIComponent({ Component: () => <div>About the film</div> });
const PLUGINS = [exportPlugin("about", About, "ui_component", "about")];
const ABOUT = { id: "about", component_type: "about", data: { source: "about" } };
/**
 * Leads from the film to its details: the type `video` names the screen `player`, whose one
 * component has the type `about`, which the plugin above draws.
 */
const LAYOUT = {
  screens: [{ id: "player", type: "player", ui_components: [ABOUT] }],
  content_types: { video: { screen_id: "player" } },
};
const FILM = { id: "film", type: { value: "video" } };

/**
 * `options` are spread after the default props, so a case can overrule `inline`, `isModal` or the
 * others. Without further settings the device is an Android one with no notch.
 */
async function draw(
  { width, height }: { width: number; height: number },
  options: Partial<ComponentProps<typeof PlayerWrapper>> = {},
  { os = "android", notch = 0 } = {},
) {
  // The window is resized before anything is drawn, so the first layout already fits the size
  // under test.
  await resizeWindow(width, height);
  const { Stage, store } = createStage({ layout: LAYOUT, plugins: PLUGINS });
  installHost(createMemoryHost({ os, isTV: false }));
  // Fills the feed that `ABOUT` names as its source.
  store.dispatch(orvoPipesRequestComplete("about", { entry: [{ id: "1" }] }));
  const { getByText, getByTestId } = await render(
    <Stage>
      <SafeAreaInsetsContext value={{ ...NO_INSETS, top: notch }}>
        <PlayerWrapper
          configuration={{ tablet_landscape_sidebar_width: "35%" }}
          entry={FILM}
          fullscreen={false}
          inline
          isModal
          style={{ width, height }}
          {...options}
        >
          {(dimensions) => <View style={dimensions} testID="player" />}
        </PlayerWrapper>
      </SafeAreaInsetsContext>
    </Stage>,
  );
  return { about: getByText("About the film"), film: getByTestId("player") };
}

const PHONE = { width: 400, height: 800 };
const placeOf = (locator: Locator) => locator.element().getBoundingClientRect();

// The heights are 9/16 of the width: 400 gives 225, and 800 gives 450.
test.each([
  ["a phone", PHONE, 225],
  ["a tablet held upright", { width: 800, height: 1000 }, 450],
])("on %s, a film has its details below it", async (_, window, height) => {
  const { film, about } = await draw(window);
  await expect.element(about).toBeVisible();
  expect(placeOf(film)).toMatchObject({ x: 0, y: 0, width: window.width, height });
  expect(placeOf(about).top).toBeGreaterThanOrEqual(height);
});

test("on a tablet that lies, a film has its details beside it, and close below it once that is turned", async () => {
  const { film, about } = await draw({ width: 1000, height: 700 });
  await expect.element(about).toBeVisible();
  // The sidebar takes 35% of 1000, which is 350, and leaves 650 for the film.
  expect(placeOf(film)).toMatchObject({ x: 0, width: 650 });
  expect(placeOf(about).left).toBeGreaterThanOrEqual(650);
  await resizeWindow(700, 1000);
  // Polled because the layout follows the resize with a delay. `placeOf` looks up the elements
  // again on each try, so it measures the current ones.
  await expect.poll(() => placeOf(about).top - placeOf(film).bottom).toBe(2);
});

// Each case breaks one of the conditions for details: undocked, inline, and modal.
test.each([
  ["is docked", { docked: true }],
  ["fills the screen", { inline: false, fullscreen: true }],
  ["has a screen of its own", { isModal: false }],
])("a film that %s has no details", async (_, options) => {
  const { film, about } = await draw(PHONE, options);
  // With no details to make room for, the film gets the full 800 of the window.
  expect(placeOf(film)).toMatchObject({ height: 800 });
  await expect.element(about).not.toBeInTheDocument();
});

test("below a notch, a film still ends on the screen", async () => {
  const { film } = await draw(PHONE, { inline: false }, { os: "ios", notch: 44 });
  // The notch takes 44 of the 800, so the film is 756 high. Had it kept 800, it would end at 844,
  // below the screen.
  expect(placeOf(film)).toMatchObject({ top: 44, bottom: 800 });
});
