/*
 * Turns a cell's flat configuration values into the specification of a row of up to three action
 * buttons. TvActionButtons decides whether there is a row at all and calls Button for each enabled
 * slot; Button combines an optional asset, two optional labels and a width rule. Nothing is drawn
 * here: the results are element specs, which carry the colours of the normal and the focused state
 * side by side as props. The same plugin identifier goes to the button, its labels and its asset,
 * so that all of them refer to one action.
 */
import type { ConfigurationValues } from "@sunvale/config/formats";
import {
  toNumber,
  toNumberWithDefault,
  toNumberWithDefaultZero,
} from "@sunvale/foundation/values/numbers";
import { isWeb } from "@sunvale/host/platform";
import type { CellElementSpec, StyleRecord } from "@sunvale/rendering/cells/cellConfiguration";
import {
  entryAs,
  focusableContainer,
  focusableView,
  image,
  text,
  view,
} from "@sunvale/rendering/cells/specs";
import type { CellState } from "@sunvale/rendering/model";
import type { CellValues } from "../../cells/cellValues";
import { fontStyle } from "../../cells/labels";
import { mapSelfAlignment, spacing } from "../../cells/placement";
import { getTextTransform, withAntialiasing } from "./texts";

/**
 * The numbers in the configuration keys, which start at 1. Their order here is the order of the
 * buttons in the row.
 */
const SLOTS = [1, 2, 3];
const DEFAULT_WIDTH = 240;
const DEFAULT_ASSET_SIZE = 40;

/**
 * For the prefix "tv_buttons" and slot 2 the key is "tv_buttons_button_2_button_enabled"; a
 * missing key counts as off.
 */
const isEnabled = (record: ConfigurationValues, prefix: string, slot: number) =>
  Boolean(record[`${prefix}_button_${slot}_button_enabled`]);

/**
 * Uses the same test as TvActionButtons does for building, so the count agrees with the buttons
 * that are really in the row.
 */
export const getButtonsCount = (record: ConfigurationValues, prefix: string) =>
  SLOTS.filter((slot) => isEnabled(record, prefix, slot)).length;

/** The identifiers of the action plugins in the order of the record, without empty ones. */
export function getPluginIdentifier(
  record: ConfigurationValues,
  prefix: string,
  index: number,
): string | undefined {
  // Anchored at both ends, so that only a whole key such as "tv_buttons_button_2_assign_action"
  // matches, and not a longer one that contains it.
  const key = new RegExp(`^${prefix}_button_\\d_assign_action$`);
  const identifiers = Object.entries(record).flatMap(([name, value]) =>
    key.test(name) && typeof value === "string" && value ? [value] : [],
  );
  return identifiers[index];
}

/**
 * What the parts of one button share. The prefix says whose styles are read and suffixId which
 * button this is; they differ when all buttons take the styles of the first.
 */
interface ButtonOptions {
  values: CellValues;
  prefix: string;
  /** The part of its keys and of its focus id that is the button's own. */
  suffixId: string;
  /**
   * Undefined if the record has no action for the button, which is built all the same.
   */
  pluginIdentifier: string | undefined;
}

/**
 * The spec holds no text of its own, only a reference made of the action's identifier and the
 * label's name.
 */
function TextLabel(
  { values, prefix, pluginIdentifier }: ButtonOptions,
  name: "label_1" | "label_2",
): CellElementSpec | null {
  // With the prefix "tv_buttons_button_1" and the name "label_1", the toggle is read from
  // "tv_buttons_button_1_label_1_toggle".
  const label = `${prefix}_${name}`;
  const value = (suffix: string) => values.value(`${label}_${suffix}`);
  if (!value("toggle")) return null;
  return text(
    {
      ...spacing(values, "margin", label),
      ...spacing(values, "padding", label),
      borderRadius: toNumber(value("corner_radius")),
      textAlign: value("text_alignment"),
      textTransform: getTextTransform(value("text_transform")),
      ...fontStyle(values, label),
      ...withAntialiasing(),
    },
    {
      data: [entryAs("entry")],
      props: {
        label: { context: pluginIdentifier, name },
        numberOfLines: value("number_of_lines"),
        transformText: value("text_transform"),
        focusedStyles: {
          backgroundColor: value("focused_background_color"),
          color: value("focused_font_color"),
        },
        normalStyles: { backgroundColor: value("background_color"), color: value("font_color") },
      },
    },
  );
}

/**
 * Null while the asset is switched off; Button then shows the labels alone.
 */
function Asset({ values, prefix, pluginIdentifier }: ButtonOptions): CellElementSpec | null {
  if (!values.value(`${prefix}_asset_enabled`)) return null;
  // The || also replaces 0, so a width or height that is unset or 0 becomes 40. Hiding the asset
  // is the task of its toggle, not of its size.
  const size = (name: string) =>
    toNumberWithDefaultZero(values.value(`${prefix}_asset_${name}`)) || DEFAULT_ASSET_SIZE;
  return image(
    {
      ...spacing(values, "margin", `${prefix}_asset`),
      width: size("width"),
      height: size("height"),
    },
    {
      data: [entryAs("entry")],
      props: { resizeMode: "cover", source: { context: pluginIdentifier } },
    },
  );
}

/**
 * Where a row is too narrow, web televisions give each button an equal share, or less if it needs less. The layout of
 * other devices cannot refer to a content's width, and shortens all labels.
 */
const fairShare = (): StyleRecord =>
  isWeb() ? { flexGrow: 1, flexBasis: 0, maxWidth: "max-content" } : {};

/**
 * "fixed" gives the configured width and "fixed_center" adds centred content. Every other mode, an
 * unset one included, leaves the width to fairShare. A width of 300 in the mode "fixed" yields {
 * width: 300 }.
 */
function buttonWidth({ values, prefix }: ButtonOptions) {
  const mode = values.value(`${prefix}_display_mode`);
  const width = toNumberWithDefault(
    DEFAULT_WIDTH,
    values.value(`${prefix}_fixed_and_fixed_center_width`),
  );
  if (mode === "fixed") return { width };
  return mode === "fixed_center" ? { width, justifyContent: "center" } : fairShare();
}

function Button(options: ButtonOptions): CellElementSpec {
  const { values, prefix, suffixId, pluginIdentifier } = options;
  const value = (suffix: string) => values.value(`${prefix}_${suffix}`);
  // The column may shrink, so that long labels yield instead of pushing the asset out of the
  // button.
  const labels = view(
    { flexDirection: "column", flexShrink: 1 },
    TextLabel(options, "label_1"),
    TextLabel(options, "label_2"),
  );
  const asset = Asset(options);
  // Upper and lower case make no difference, and anything but "right" means left. On the right,
  // the empty view with flex 1 takes up the spare width between the labels and the asset, which
  // moves the asset to the far edge.
  const isOnRight = String(value("asset_alignment") ?? "left").toLowerCase() === "right";
  // Because of flexShrink, even a button with a fixed width becomes narrower when the row lacks
  // room. The width rule is spread last, so its entries would win over equal ones above.
  return focusableView(
    {
      flexDirection: "row",
      flexShrink: 1,
      alignItems: "center",
      display: "flex",
      ...spacing(values, "padding", `${prefix}_background`, toNumberWithDefaultZero),
      borderRadius: toNumberWithDefaultZero(value("background_corner_radius")),
      borderWidth: value("background_border_thickness"),
      borderStyle: "solid",
      ...buttonWidth(options),
    },
    {
      data: [entryAs("item")],
      props: {
        suffixId,
        pluginIdentifier,
        focusedStyles: {
          backgroundColor: value("focused_background_color"),
          borderColor: value("focused_background_border_color"),
        },
        normalStyles: {
          backgroundColor: value("background_color"),
          borderColor: value("background_border_color"),
        },
      },
    },
    isOnRight ? [labels, view({ flex: 1 }), asset] : [asset, labels],
  );
}

/** The row of buttons of a cell, each bound to an action of the entry. */
export function TvActionButtons(values: CellValues, state: CellState): CellElementSpec | null {
  const { record, value } = values;
  const buttonsCount = getButtonsCount(record, "tv_buttons");
  // The row needs its own switch and at least one enabled slot. Otherwise the result is null,
  // which the functions in buttonPlace.ts take to mean that there is nothing to insert.
  if (!value("tv_buttons_container_buttons_enabled") || buttonsCount === 0) return null;
  // While this is off, all buttons read the styles of button 1, even if slot 1 itself is disabled.
  // Button 3 then takes its colours from "tv_buttons_button_1_background_color" and the like, but
  // keeps "tv_buttons_button_3" as its suffixId.
  const isIndependent = Boolean(value("tv_buttons_container_independent_styles"));
  const buttons = SLOTS.map((slot, index) => {
    if (!isEnabled(record, "tv_buttons", slot)) return null;
    const suffixId = `tv_buttons_button_${slot}`;
    return Button({
      values,
      prefix: isIndependent ? suffixId : "tv_buttons_button_1",
      suffixId,
      pluginIdentifier: getPluginIdentifier(record, "tv_buttons", index),
    });
  });
  // The margins and the gutter fall back to zero through their conversion, and a row without a
  // usable alignment begins at the start edge.
  return focusableContainer(
    {
      flexDirection: "row",
      justifyContent: mapSelfAlignment(value("tv_buttons_container_align"), "flex-start"),
      ...spacing(values, "margin", "tv_buttons_container", toNumberWithDefaultZero),
    },
    {
      props: {
        horizontalGutter: toNumberWithDefaultZero(value("tv_buttons_container_horizontal_gutter")),
        state,
        buttonsCount,
      },
    },
    buttons,
  );
}
