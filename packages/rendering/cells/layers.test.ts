/*
 * Checks which parts give up their layer, seen by the static position they get. The web variant is
 * imported by its full name, since the other one returns the parts unchanged.
 */
import { expect, it } from "vitest";
import type { CellElementSpec } from "./cellConfiguration";
import { withFewLayers } from "./layers.web";
import { image, progressBar, text, view } from "./specs";

const isStatic = ({ style }: CellElementSpec) => style?.position === "static";
const title = text({});

// In the last row the outer view turns static, but the opacity inside it still makes a layer,
// which is reported upwards, so the text after it keeps its own.
it.each<[string, CellElementSpec[], boolean[]]>([
  ["plain ones", [view({}, image({})), title], [true, true]],
  ["one that another is placed in", [view({}, view({ position: "absolute" }))], [false]],
  ["one with a progress bar, which places itself", [view({}, progressBar({}))], [false]],
  [
    "one that may cover a layer",
    [title, view({}, view({}, view({ opacity: 0.5 }))), title],
    [true, true, false],
  ],
])("parts keep a layer where they need one: %s", (_which, parts, expected) => {
  expect(withFewLayers(parts).map(isStatic)).toEqual(expected);
});
