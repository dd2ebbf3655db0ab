import type { ConfigurationValues } from "@sunvale/config/formats";
import { asText } from "@sunvale/foundation/values/text";

interface Colours {
  indicator: string;
  title: string;
  background: string;
}

const LIGHT_SCREEN: Colours = { indicator: "gray", title: "gray", background: "white" };
const DARK_SCREEN: Colours = { indicator: "white", title: "white", background: "gray" };

/** How bright a colour such as "rgba(255, 255, 255, 1)" looks, up to 255; other notations count as dark. */
export function brightness(colour: string | null | undefined): number {
  const [red, green, blue] =
    colour
      ?.replace(/\s/g, "")
      .match(/\((.*).$/)?.[1]
      ?.split(",")
      .map(Number) ?? [];
  const value = Math.sqrt(
    0.241 * (red ?? NaN) ** 2 + 0.691 * (green ?? NaN) ** 2 + 0.068 * (blue ?? NaN) ** 2,
  );
  return Number.isNaN(value) ? 0 : Math.floor(value);
}

/** The colours of pull to refresh: configured, or in contrast to the screen. */
export function refreshColours(styles: ConfigurationValues, themeBackground?: string): Colours {
  const screen = asText(styles.screen_background_color) ?? themeBackground;
  const automatic = brightness(screen) > 160 ? LIGHT_SCREEN : DARK_SCREEN;
  return {
    indicator: asText(styles.pull_to_refresh_indicator_color) ?? automatic.indicator,
    title: asText(styles.pull_to_refresh_title_color_under_indicator) ?? automatic.title,
    background: asText(styles.pull_to_refresh_indicator_bg_color) ?? automatic.background,
  };
}
