import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { beforeEach, expect, test } from "vitest";
import { getAudioConfiguration } from "./audioConfiguration";

beforeEach(() => installHost(createMemoryHost({ os: "ios", isTV: true })));

const configured = (extensions: object, plugin_configuration = {}) =>
  getAudioConfiguration({ entry: { extensions: { ...extensions } }, plugin_configuration });

test("an entry's own styles replace the player's, unless they are switched off", () => {
  const ofPlayer = { audio_player_title_color: "red", audio_player_rtl: "true" };
  const own = { audio_player_title_color: "blue", audio_player_rtl: false };
  expect(configured(own, ofPlayer)).toMatchObject({ titleColor: "blue", isRTL: true });
  expect(configured({}, ofPlayer)).toMatchObject({ titleColor: "red", summaryColor: "white" });
});

test.each([
  ["1", true],
  ["true", true],
  [true, true],
  ["yes", false],
])("%j as the reading direction", (audio_player_rtl, isRTL) => {
  expect(configured({ audio_player_rtl }).isRTL).toBe(isRTL);
});

test("Apple TV has fonts under a name of its own", () => {
  const sizes = {
    tv_os_audio_player_title_font_size: "50",
    tvos_audio_player_summary_font_size: 9,
  };
  expect(configured({}, sizes)).toMatchObject({ titleFontSize: 50, summaryFontSize: 20 });
});
