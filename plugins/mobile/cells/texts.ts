import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import type { CellElementSpec } from "@sunvale/rendering/cells/cellConfiguration";
import { text, view } from "@sunvale/rendering/cells/specs";
import type { CellState } from "@sunvale/rendering/model";
import type { CellValues } from "../../cells/cellValues";
import { fontStyle, labelText, withProgressBars } from "../../cells/labels";
import { mapSelfAlignment, spacing } from "../../cells/placement";
import { RuntimeBox } from "../../cells/runtime";
import { fontWord } from "../../shared/fontWords";
import { withinMargins } from "./labelWidth";
import { stateColor } from "./looks";

/** What a cell calls the font of a label, after the label's name. */
export type FontKey = (platform: string) => string;

/** The font that a key names for the running platform. */
const fontFamily = ({ value }: CellValues, key: (platform: string) => string) =>
  value(key(fontWord("cell") ?? "")) || undefined;

interface LabelOptions {
  values: CellValues;
  state: CellState;
  fontKey: FontKey;
}

/** One text of the entry on a ground of its own, which stays where the entry has no such text. */
function TextLabel({ values, state, fontKey }: LabelOptions, name: string): CellElementSpec | null {
  const value = (suffix: string) => values.value(`${name}_${suffix}`);
  if (!value("switch")) return null;
  const margin = (side: string) => toNumberWithDefaultZero(value(`margin_${side}`));
  return view(
    {
      alignSelf: mapSelfAlignment(value("text_alignment")),
      ...withinMargins(margin("left"), margin("right")),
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
        fontFamily: fontFamily(values, (platform) => `${name}_${fontKey(platform)}`),
      },
      labelText(values, name),
    ),
  );
}

export const TextLabelWithProgressBar = (options: LabelOptions, name: string) =>
  withProgressBars(options.values, name, TextLabel(options, name));

const isWithoutEnd = ({ extensions }: FeedEntry) => !(Number(extensions?.duration) > 0);

/** How long the entry runs. Live streams, and entries that do not say it, have no such label. */
export function RuntimeSwitch(values: CellValues, sizes = "runtime"): CellElementSpec | null {
  if (!values.value("runtime_switch")) return null;
  const family = fontFamily(values, (platform) => `runtime_font_family_${platform}_font_selector`);
  return {
    ...RuntimeBox(values, "runtime", { ...fontStyle(values, sizes), fontFamily: family }),
    data: [{ propName: "hidden", func: isWithoutEnd }],
  };
}
