/*
 * Renders the duration hook inside a stage that holds this overlay's plugin record, and reads the
 * result back as text.
 */
import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import { createStage } from "@sunvale/rendering/screens/testing/stage";
import { expect, test } from "vitest";
import { render } from "vitest-browser-react";
import { useTotalDuration } from "./configuration";
import { IDENTIFIER } from "./manifest";

const Duration = () => <p>{useTotalDuration()}</p>;

// Null falls through the ?? and "soon" becomes NaN, so both give 15. Number("") is 0, which is a
// valid duration and stays.
test.each([
  ["20", "20"],
  [null, "15"],
  ["soon", "15"],
  ["", "0"],
])("the next film is offered for a configured time: %j", async (overlay_duration, expected) => {
  const overlay: PluginRecord = {
    name: IDENTIFIER,
    identifier: IDENTIFIER,
    type: "player_overlay",
    module: {},
    configuration: { overlay_duration },
  };
  const { Stage } = createStage({ plugins: [overlay] });
  const { container } = await render(
    <Stage>
      <Duration />
    </Stage>,
  );
  expect(container.textContent).toBe(expected);
});
