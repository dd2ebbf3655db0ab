import type { UIComponentRecord } from "@sunvale/config/formats";
import { useDimensions } from "@sunvale/foundation/device/dimensions";
import { useIsRTL } from "@sunvale/foundation/localization/rightToLeft";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import type { CellRenderer } from "../model";
import { CellRendererResolver } from "./CellRendererResolver";
import { createCache } from "./rendererCache";

const NO_STYLES = {};

const remember = createCache<CellRenderer>();

/** The renderer of a component's cells; components of one cell style and size share it. */
export function useCellResolver({ component }: { component: UIComponentRecord }): CellRenderer {
  const isRTL = useIsRTL();
  const theme = useTheme();
  const { width, height } = useDimensions("screen");
  const { plugins, cellStyles } = usePickFromState(["plugins", "cellStyles"]);
  const { cell_plugin_configuration_id, horizontal_list_cell_width, cell_width } =
    component.styles ?? {};
  const size = [width, height, horizontal_list_cell_width, cell_width];
  // Another layout, theme or direction makes other cells.
  return remember([cell_plugin_configuration_id, ...size, plugins, cellStyles, isRTL, theme], () =>
    CellRendererResolver({ component, plugins, styles: NO_STYLES, cellStyles, isRTL, theme }),
  );
}
