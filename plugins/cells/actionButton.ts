/*
 * Builds the spec of a button that lies over a cell's image, or null while `action_switch` is off.
 * The cell's values fix its size, place, margins, icons and action when the spec is made. What
 * depends on the entry waits in `data`: the entry itself goes in as `item`, and its title becomes
 * part of the label.
 */
import { getPlatform } from "@sunvale/host/platform";
import type { StyleRecord } from "@sunvale/rendering/cells/cellConfiguration";
import { button, entryAs } from "@sunvale/rendering/cells/specs";
import type { CellValues } from "./cellValues";
import { getPositionStyles, spacing } from "./placement";

interface ActionButtonOptions {
  isRTL: boolean;
  /** What a cell adds to the look of the button's icon. */
  iconStyle?: StyleRecord;
}

/** A button that runs one action of the entry, over its image. */
export function ActionButton(values: CellValues, { isRTL, iconStyle }: ActionButtonOptions) {
  const { value } = values;
  if (!value("action_switch")) return null;
  // Used twice: as the button's own box and as input to `getPositionStyles`, so both work from the
  // same numbers.
  const size = { width: value("action_width"), height: value("action_height") };
  const identifier = value("action_identifier");
  // iOS gets the label as `testID`, other platforms as `accessibilityLabel`. With the identifier
  // "save" and the title "News" it reads "save_News"; without a title it ends at the underscore,
  // "save_".
  const label = getPlatform() === "ios" ? "testID" : "accessibilityLabel";
  return button(
    {
      width: size.width,
      minHeight: size.height,
      position: "absolute",
      ...getPositionStyles(value("action_position"), size, isRTL),
      alignItems: "center",
      flexDirection: "row",
      ...spacing(values, "margin", "action"),
    },
    {
      data: [
        entryAs("item"),
        { propName: label, func: ({ title }) => `${identifier}_${title ?? ""}` },
      ],
      props: {
        flavour: value("action_asset_flavour") ?? undefined,
        action: { identifier, type: value("action_type") },
        asset: {
          type: value("action_asset_type") ?? undefined,
          style: { backgroundColor: "transparent", width: "100%", aspectRatio: 1, ...iconStyle },
          src: { active: value("selected_action_icon"), inactive: value("unselected_action_icon") },
          props: {
            resizeMode: "cover",
            placeholderImage: value("image_placeholder") ?? undefined,
          },
        },
      },
    },
  );
}
