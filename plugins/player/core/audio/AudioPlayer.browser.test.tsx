import { loadOneAhead } from "@sunvale/foundation/plugins/onDemand";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { Animated } from "react-native";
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
