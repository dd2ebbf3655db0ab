import { populateStyles } from "@sunvale/config/values/populate";
import { mergeConfigured } from "@sunvale/foundation/plugins/configurationHooks";
import { requireNumber, toNumber } from "@sunvale/foundation/values/numbers";
import { asText } from "@sunvale/foundation/values/text";
import { defaultStyles } from "../manifest/manifest";

/** A picture and its size; a size that says nothing is left to the picture. */
const icon = (styles: Readonly<Record<string, unknown>>, name: "back" | "clear") => ({
  uri: asText(styles[`${name}_android_icon_asset`]),
  size: {
    width: requireNumber(styles, `${name}_android_icon_width`) ?? undefined,
    height: requireNumber(styles, `${name}_android_icon_height`) ?? undefined,
  },
});

/** How the bar looks: what the screen sets, over the defaults. */
export function readBarStyles(configured: unknown) {
  const defaults = populateStyles(defaultStyles(), {});
  const styles = mergeConfigured(populateStyles(defaultStyles(), configured), defaults);
  const text = (key: string) => asText(styles[key]);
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
    back: icon(styles, "back"),
    clear: icon(styles, "clear"),
  };
}

export type BarStyles = ReturnType<typeof readBarStyles>;
