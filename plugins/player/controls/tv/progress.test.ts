/*
 * Checks the three figures beside a film's progress bar, the elapsed time, the remaining time and
 * the played percentage, against a real Player set to a given state.
 */
import { expect, test } from "vitest";
import { Player } from "../../core/instance/Player";
import { elapsedText, playedPercentage, remainingText } from "./progress";

/**
 * The seekable range equals the duration, so a case only has to name position and length.
 */
const film = (currentTime: number, duration: number, isLive = false) => {
  const player = new Player({ listener: {} });
  player.setPlaybackState({ currentTime, duration, seekableDuration: duration, isLive });
  return player;
};

// At 30 of 120 seconds, 90 remain and 30 / 120 gives 25 percent. At 130 the rest would be -10, so
// it stays empty and the percentage drops to 0.
test.each([
  ["in its first quarter", film(30, 120), ["00:30", "01:30", 25]],
  ["that has told nothing yet", new Player({ listener: {} }), ["00:00", "", 0]],
  ["beyond its end", film(130, 120), ["02:10", "", 0]],
  ["that never ends", film(30, 120, true), ["00:30", "", 25]],
  ["that is not there", null, ["", "", 0]],
])("a film %s", (_, player, expected) => {
  expect([elapsedText(player), remainingText(player), playedPercentage(player)]).toEqual(expected);
});
