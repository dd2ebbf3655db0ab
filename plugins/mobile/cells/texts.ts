import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import type { CellElementSpec } from "@sunvale/rendering/cells/cellConfiguration";
import { text, view } from "@sunvale/rendering/cells/specs";
import type { CellState } from "@sunvale/rendering/model";
import { insideFrame } from "@sunvale/rendering/views/insideFrame";
import type { CellValues } from "../../cells/cellValues";
import { fontStyle, labelText, withProgressBars } from "../../cells/labels";
import { mapSelfAlignment, spacing } from "../../cells/placement";
import { RuntimeBox } from "../../cells/runtime";
import { fontWord } from "../../shared/fontWords";
import { stateColor } from "./looks";

/** Builds a key that contains the platform's name, which each cell has at another place in its keys. */
type PlatformKey = (platform: string) => string;

const forPlatform = (key: PlatformKey) => key(fontWord("cell") ?? "");

interface LabelOptions {
  values: CellValues;
  state: CellState;
  /** The part of a font's key after the label's name. */
  fontKey: PlatformKey;
}

/** One text of the entry with its own background, which is drawn even when the entry has no such text. */
function TextLabel({ values, state, fontKey }: LabelOptions, name: string): CellElementSpec | null {
  const value = (suffix: string) => values.value(`${name}_${suffix}`);
  if (!value("switch")) return null;
  const margin = (side: string) => toNumberWithDefaultZero(value(`margin_${side}`));
  return view(
    {
      alignSelf: mapSelfAlignment(value("text_alignment")),
      ...insideFrame(margin("left"), margin("right")),
      ...spacing(values, "margin", name),
      ...spacing(values, "padding", name),
      backgroundColor: stateColor(values, state, name, "background_color"),
      borderRadius: value("corner_radius"),
    },
    text(
      {
        textAlign: value("text_alignment"),
        color: stateColor(values, state, name, "font_color"),
        ...fontStyle(values, name),
        fontFamily: value(forPlatform(fontKey)),
      },
      labelText(values, name),
    ),
  );
}

export const TextLabelWithProgressBar = (options: LabelOptions, name: string) =>
  withProgressBars(options.values, name, TextLabel(options, name));

const isWithoutEnd = ({ extensions }: FeedEntry) => !(Number(extensions?.duration) > 0);

/** The label with the entry's duration, hidden for live streams and entries without one. */
export function RuntimeSwitch(
  values: CellValues,
  sizes: PlatformKey = () => "runtime",
): CellElementSpec | null {
  if (!values.value("runtime_switch")) return null;
  const font = {
    ...fontStyle(values, forPlatform(sizes)),
    fontFamily: values.value(
      forPlatform((platform) => `runtime_font_family_${platform}_font_selector`),
    ),
  };
  return {
    ...RuntimeBox(values, "runtime", font),
    data: [{ propName: "hidden", func: isWithoutEnd }],
  };
}
