/*
 * Turns the screen's loosely typed style values into the typed values that the mobile search bar
 * draws with. The defaults are populated twice, once with the configured values and once with
 * none, and the two results are merged before single entries are read.
 */
import { populateStyles } from "@sunvale/config/values/populate";
import { mergeConfigured } from "@sunvale/foundation/plugins/configurationHooks";
import { requireNumber, toNumber } from "@sunvale/foundation/values/numbers";
import { asText } from "@sunvale/foundation/values/text";
import { packagedImage } from "../../mobile/nav-bar/images";
import { defaultStyles } from "../manifest/manifest";

/** An icon's picture and size; an invalid size leaves the picture's own. */
const icon = (
  styles: Readonly<Record<string, unknown>>,
  name: "back" | "clear",
  ownPicture?: string,
) => ({
  uri: asText(styles[`${name}_android_icon_asset`]) ?? ownPicture,
  size: {
    width: requireNumber(styles, `${name}_android_icon_width`) ?? undefined,
    height: requireNumber(styles, `${name}_android_icon_height`) ?? undefined,
  },
});

/** The bar's styles: the screen's own, over the defaults. */
export function readBarStyles(configured: unknown) {
  // Populated with an empty configuration, so this holds the defaults alone.
  const defaults = populateStyles(defaultStyles(), {});
  const styles = mergeConfigured(populateStyles(defaultStyles(), configured), defaults);
  const text = (key: string) => asText(styles[key]);
  // The font size loses its fraction, and zero becomes undefined: 17.6 gives 17, while 0.5 is cut
  // to 0 and leaves the field its own size.
  return {
    background: text("navbar_android_background_color"),
    statusBackground: text("status_android_background_color"),
    input: {
      color: text("active_search_android_text_color"),
      fontSize: Math.trunc(toNumber(styles.search_android_font_size) ?? 0) || undefined,
      fontFamily: text("search_android_font_family"),
    },
    hint: text("search_hint_android_text"),
    hintColor: text("search_hint_android_text_color"),
    selectionColor: text("search_text_selection_android_color"),
    // iPhones have no Back button, so this one is never without a picture.
    back: icon(styles, "back", packagedImage("NAVBAR_BACK_BUTTON")),
    clear: icon(styles, "clear"),
  };
}

/**
 * Follows what the reader returns; the bar's buttons take their icon type from it.
 */
export type BarStyles = ReturnType<typeof readBarStyles>;
