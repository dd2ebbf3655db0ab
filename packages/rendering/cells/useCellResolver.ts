/*
 * Gives a component the function that draws its cells, taken from a cache that lives at module
 * level and so outlasts each component. The hook gathers from the device, the theme and the store
 * what a cell's look depends on, and these values form the key. The resolver is called only
 * through the cache's factory.
 */
import type { ConfigurationValues, UIComponentRecord } from "@sunvale/config/formats";
import { useDimensions } from "@sunvale/foundation/device/dimensions";
import { useIsRTL } from "@sunvale/foundation/localization/rightToLeft";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import type { CellRenderer } from "../model";
import { CellRendererResolver } from "./CellRendererResolver";
import { getCellWidth } from "./cellUtils";
import { createCache } from "./rendererCache";

const NO_STYLES: ConfigurationValues = {};

const remember = createCache<CellRenderer>();

/** The renderer of a component's cells. Components with the same cell style and size share it. */
export function useCellResolver({ component }: { component: UIComponentRecord }): CellRenderer {
  const isRTL = useIsRTL();
  const theme = useTheme();
  const { width, height } = useDimensions("screen");
  const { plugins, cellStyles } = usePickFromState(["plugins", "cellStyles"]);
  const componentStyles = component.styles ?? NO_STYLES;
  const size = [width, height, getCellWidth(componentStyles)];
  // A new layout, theme or reading direction needs new renderers.
  const looks = [componentStyles.cell_plugin_configuration_id, plugins, cellStyles, isRTL, theme];
  // The component itself is left out of the key: with it there, no two components could share an
  // entry.
  return remember([...looks, ...size], () =>
    CellRendererResolver({ component, plugins, styles: NO_STYLES, cellStyles, isRTL, theme }),
  );
}
