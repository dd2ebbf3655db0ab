import type { RemoteConfigurations } from "../formats";
import { appFiles, LAYOUT_IDS } from "./addresses";
import { idOf } from "./ids";

/** The service has no pictures for these names, so the asset host's placeholder stands for all of them. */
const FALLBACK = `/assets/fallback/asset_placeholder-${"5a1c0f7e".repeat(8)}.png`;
const LOADERS = Array.from({ length: 12 }, (_, index) => [`loader_${index + 1}`, FALLBACK]);

const PICTURES = [
  "ic_launcher",
  "tv_app_banner",
  "tv_app_background",
  "splash_logo",
  "placeholder",
  "placeholder_3_2",
];

const FONT = { font: "Roboto-Regular", font_size: "12" };

const STYLES = {
  header_font_style: { color: "#ffffffff", palette_color: "color_2", ...FONT },
  background: { color: "#fff1f2f2", palette_color: "color_1" },
  main_text: { color: "#ff000000", palette_color: "color_6", ...FONT },
  active: { color: "#ff686868", palette_color: "color_4" },
  focused_text_color: { color: "#ffffffff", palette_color: "color_2", ...FONT },
  loading_spinner_color: { color: "#ff7a7a7a", palette_color: "color_5" },
  background_color: { color: "#ff000000", palette_color: "color_6" },
  focused_bg_color: { color: "#fff0f0f0", palette_color: "color_3" },
  unfocused_bg_color: { color: "#ffffffff", palette_color: "color_2" },
  unfocused_icon_color: { color: "#fff0f0f0", palette_color: "color_3" },
  focused_icon_color: { color: "#ffffffff", palette_color: "color_2" },
};

const assetSet = (uploads: string, density: string) => ({
  ...Object.fromEntries(LOADERS),
  ...Object.fromEntries(PICTURES.map((key) => [key, `${uploads}/${density}/${key}.png`])),
});

const withIntro = (uploads: string, density: string) => ({
  ...assetSet(uploads, density),
  intro: `${uploads}/media_files/${density}/intro.mp4`,
});

export function remoteConfigurations(
  origin: string,
  localizations: Record<string, unknown>,
): RemoteConfigurations {
  const uploads = `${origin}/orvo/assets/app_versions/${idOf("app-version")}`;
  return {
    general_settings: {
      layout_id: LAYOUT_IDS.tv,
      tablet_layout_id: null,
      cell_styles_json_url: appFiles(origin).cellStyles(LAYOUT_IDS.tv),
      tablet_cell_styles_json_url: null,
    },
    assets: {
      hdpi: withIntro(uploads, "hdpi"),
      xhdpi: withIntro(uploads, "xhdpi"),
      xxxhdpi: assetSet(uploads, "xxxhdpi"),
    },
    styles: { android_tv: STYLES },
    localizations,
  };
}
