import type { RuntimeConfigurationUrls } from "@sunvale/config/formats";
import type { UrlKey } from "./configurationParts";

export const layoutKeys = (isTablet: boolean) =>
  isTablet
    ? ({ layout: "tablet_layout_url", cellStyles: "tablet_cell_styles_url" } as const)
    : ({ layout: "layout_url", cellStyles: "cell_styles_url" } as const);

/** The address of another layout's cell styles: the layout's id is the last folder of the path. */
export function withLayoutId(cellStylesUrl: string, layoutId: string): string {
  const segments = cellStylesUrl.split("/");
  segments[segments.length - 2] = layoutId;
  return segments.join("/");
}

/**
 * The addresses that are still to be fetched once the layout is known. The cell styles have to be those of this
 * layout.
 */
export function urlsForLayout(
  urls: RuntimeConfigurationUrls,
  layoutId: string | undefined,
  isTablet: boolean,
): { urls: RuntimeConfigurationUrls; hasOtherStyles: boolean } {
  const keys = layoutKeys(isTablet);
  const dropped: UrlKey[] = [keys.layout];
  if (!isTablet) dropped.push("tablet_layout_url", "tablet_cell_styles_url");
  else if (urls.tablet_cell_styles_url) dropped.push("cell_styles_url");

  const rest = { ...urls };
  for (const key of dropped) delete rest[key];
  const stylesUrl = urls[keys.cellStyles];
  const hasOtherStyles = Boolean(layoutId && stylesUrl && !stylesUrl.includes(layoutId));
  if (layoutId && stylesUrl && hasOtherStyles) {
    rest[keys.cellStyles] = withLayoutId(stylesUrl, layoutId);
  }
  return { urls: rest, hasOtherStyles };
}
