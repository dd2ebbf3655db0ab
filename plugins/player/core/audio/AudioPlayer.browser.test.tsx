import { loadOneAhead } from "@sunvale/foundation/plugins/onDemand";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { Animated, View } from "react-native";
import { beforeAll, expect, test, vi } from "vitest";
import { render } from "vitest-browser-react";
import { AudioPlayer } from "./AudioPlayer";

beforeAll(async () => {
  while ((await loadOneAhead()) === "loaded");
});

test("the picture on a phone fades in once, however often it is drawn", async () => {
  installHost(createMemoryHost({ os: "android", isTV: false }));
  // React Native runs no animations in tests.
  const fade = vi.spyOn(Animated, "timing");
  const draw = () => <AudioPlayer audio_item={{ id: "song" }} plugin_configuration={{}} />;
  const { rerender } = await render(draw());
  await rerender(draw());
  expect(fade).toHaveBeenCalledOnce();
});

test.each([
  ["an Apple TV, whose player is opaque", "ios", "Harbour Nights"],
  ["an Android TV, whose player draws the controls", "android", "the player"],
])("the picture and the player lie in the right order on %s", async (_, os, front) => {
  installHost(createMemoryHost({ os, isTV: true }));
  const { getByText } = await render(
    <View style={{ width: 1920, height: 1080 }}>
      <AudioPlayer audio_item={{ id: "radio", title: "Harbour Nights" }} />
      <View aria-label="the player" style={{ width: 1920, height: 1080 }} />
    </View>,
  );
  const { right, top } = getByText("Harbour Nights").element().getBoundingClientRect();
  const element = document.elementFromPoint(right - 5, top + 5);
  expect(element?.ariaLabel ?? element?.textContent).toBe(front);
});
