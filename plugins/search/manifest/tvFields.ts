import { fieldsGroup } from "@sunvale/config/manifest/fields";
import { color, field, number, toggle } from "@sunvale/config/manifest/makeFields";
import { toLabel } from "@sunvale/config/manifest/naming";
import { spacingKey } from "@sunvale/config/manifest/textFields";
import { absolutePositionElement, fontKeyTV } from "@sunvale/config/manifest/tvTextFields";
import { DARK_ICON, LIGHT_ICON } from "./icons";

const NONE = "rgba(0, 0, 0, 0)";
const DARK = "rgba(31, 31, 31, 1)";
const LIGHT = "rgba(239, 239, 239, 1)";
const FONT = ["Ubuntu-Medium", 33, 50, 0] as const;

const fontOf = (device: string) => {
  const [family, size, lineHeight, letterSpacing] = FONT;
  return {
    [`${device}FontFamily`]: family,
    [`${device}FontSize`]: size,
    [`${device}LineHeight`]: lineHeight,
    [`${device}LetterSpacing`]: letterSpacing,
  };
};

const NO_MARGINS = { marginTop: 0, marginRight: 0, marginBottom: 0, marginLeft: 0 };

export const TV_STYLES = [
  color("search_text_selection_tv_color", "Text selection and cursor color", NONE),
  fieldsGroup("Search Screen", "This section allows you to configure the search screen", [
    number("screen_margin_top", "Screen Margin Top", 370),
    number("screen_margin_bottom", "Screen Margin Bottom", 0),
    color("screen_background_color", "Screen Background color", NONE),
  ]),
  absolutePositionElement(
    "Search Bar",
    "This section allows you to configure the position and style of the search bar",
    {
      width: 1672,
      xPosition: 124,
      yPosition: 200,
      paddingTop: 25,
      paddingRight: 30,
      paddingLeft: 30,
      paddingBottom: 25,
    },
  ),
  fieldsGroup(
    "Search Bar Background",
    "This section allows you to configure the background of the search bar",
    [
      color("search_bar_background_placeholder_color", "Search Bar Placeholder Color", DARK),
      color("search_bar_background_color", "Search Bar Color", DARK),
      color("search_bar_background_focus_color", "Search Bar Focused Color", LIGHT),
      number("search_bar_background_border_radius", "Search Bar Background Border Radius", 12),
    ],
  ),
  fieldsGroup("Border", "This section allows you to configure border", [
    color("border_placeholder_color", "Placeholder border color", NONE),
    color("border_color", "Border color", NONE),
    color("border_focus_color", "Border color focused", NONE),
    number("border_thickness", "Border thickness", 0),
  ]),
  fieldsGroup(
    "Indicator bottom",
    "This section allows you to configure the search bar's bottom indicator",
    [
      color("indicator_bottom_placeholder_color", "Indicator bottom placeholder color", NONE),
      color("indicator_bottom_color", "Indicator bottom color", NONE),
      color("indicator_bottom_focus_color", "Indicator bottom color focused", NONE),
      number("indicator_bottom_thickness", "Indicator bottom thickness", 0),
      number("indicator_bottom_corner_radius", "Indicator bottom corner radius", 0),
    ],
  ),
  fieldsGroup("Search Icon Asset", "This section allows to configure the search icon asset", [
    toggle("search_icon_asset_enabled", "Enable search icon asset", true),
    ...[
      ["search_icon_asset_placeholder", LIGHT_ICON],
      ["search_icon_asset", LIGHT_ICON],
      ["search_icon_asset_focus", DARK_ICON],
    ].map(([key = "", icon]) =>
      field(key, "uploader", toLabel(key).replace(/Focus$/, "Focused"), icon),
    ),
    number("search_icon_asset_width", "Search Icon Asset width", 50),
    number("search_icon_asset_height", "Search Icon Asset height", 50),
    ...spacingKey("Search Icon Asset", { ...NO_MARGINS, marginRight: 20 }),
  ]),
  fieldsGroup(
    "Search Label",
    "This section allows to configure the styling of the search label",
    fontKeyTV("Search Label", {
      placeholderFontColor: "rgba(158, 158, 158, 1)",
      fontColor: LIGHT,
      focusedFontColor: "rgba(17, 17, 17, 1)",
      ...fontOf("tvos"),
      ...fontOf("android"),
      ...fontOf("lg"),
      ...fontOf("samsung"),
      textAlignment: "left",
      textTransform: "default",
      marginTop: 0,
      marginLeft: 0,
      marginBottom: 0,
      marginRight: 0,
    }),
  ),
];
