import type { UIComponentRecord } from "@sunvale/config/formats";
import { useDimensions } from "@sunvale/foundation/device/dimensions";
import { useIsRTL } from "@sunvale/foundation/localization/rightToLeft";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import type { CellRenderer } from "../model";
import { CellRendererResolver } from "./CellRendererResolver";

const LIMIT = 1000;
const NO_STYLES = {};

/** The renderers built so far, the one used last at the end, and what they were all built from. */
const renderers = new Map<string, CellRenderer>();
let builtFrom: readonly unknown[] = [];

/** The number 300 and the text "300" are different widths. */
const toKey = (values: unknown[]) => values.map((value) => `${typeof value} ${value}`).join("|");

function remember(key: string, build: () => CellRenderer): CellRenderer {
  const renderer = renderers.get(key) ?? build();
  renderers.delete(key);
  renderers.set(key, renderer);
  if (renderers.size > LIMIT) {
    for (const oldest of renderers.keys()) {
      renderers.delete(oldest);
      break;
    }
  }
  return renderer;
}

/** The renderer of a component's cells; components of one cell style and size share it. */
export function useCellResolver({ component }: { component: UIComponentRecord }): CellRenderer {
  const isRTL = useIsRTL();
  const theme = useTheme();
  const { width, height } = useDimensions("screen");
  const { plugins, cellStyles } = usePickFromState(["plugins", "cellStyles"]);

  // Another layout, theme or direction makes other cells.
  const source = [plugins, cellStyles, isRTL, theme];
  if (source.some((part, index) => part !== builtFrom[index])) {
    renderers.clear();
    builtFrom = source;
  }
  const { cell_plugin_configuration_id, horizontal_list_cell_width, cell_width } =
    component.styles ?? {};
  return remember(
    toKey([cell_plugin_configuration_id, width, height, horizontal_list_cell_width, cell_width]),
    () => CellRendererResolver({ component, plugins, styles: NO_STYLES, cellStyles, isRTL, theme }),
  );
}
