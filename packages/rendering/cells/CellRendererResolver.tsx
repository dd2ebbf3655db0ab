import type { CellStyles, ConfigurationValues, UIComponentRecord } from "@sunvale/config/formats";
import { findPluginByIdentifier } from "@sunvale/foundation/plugins/lookup";
import type { PluginList } from "@sunvale/foundation/plugins/model";
import type { ThemeValues } from "@sunvale/foundation/theme/themeContext";
import { isTV } from "@sunvale/host/platform";
import type { CellRenderer, MasterCell } from "../model";
import { findCellStyle } from "./cellUtils";
import { containerStyleResolver, viewTreeResolver } from "./defaultCells";
import { cellRendererLogger } from "./loggers";
import { masterCellBuilder } from "./masterCellBuilder";

const EmptyCell: CellRenderer = Object.assign(() => null, { hasFocusableInside: () => false });

/** Headers have no cells of their own, nor have the labels of televisions. */
const hasNoCells = (type: string) => type === "header" || (type === "label" && isTV());

export function defaultCellBuilder({
  component,
  styles,
}: {
  component?: UIComponentRecord;
  styles: ConfigurationValues;
}): CellRenderer {
  if (!component?.component_type) throw new Error("Missing component or component type");
  if (hasNoCells(component.component_type)) return EmptyCell;
  return masterCellBuilder({
    containerStyle: containerStyleResolver(component),
    cellConfiguration: viewTreeResolver(component)(styles),
  });
}

const isMasterCell = (module: unknown): module is MasterCell => typeof module === "function";

/** The renderer that a component's cell style asks for, else the built-in one. */
export function CellRendererResolver({
  component,
  plugins,
  styles,
  cellStyles,
  isRTL,
  theme,
}: {
  component: UIComponentRecord;
  plugins: PluginList;
  styles: ConfigurationValues;
  cellStyles: CellStyles | undefined;
  isRTL: boolean;
  theme: ThemeValues;
}): CellRenderer {
  const cellStyle = findCellStyle(component, cellStyles);
  const plugin = findPluginByIdentifier(cellStyle?.plugin_identifier, plugins);
  if (!plugin && component.component_type !== "group-kf") {
    cellRendererLogger.warning({
      message: "Could not resolve cell builder plugin",
      data: { component },
    });
  }
  const build = isMasterCell(plugin?.module) ? plugin.module : defaultCellBuilder;
  return build({ component, styles, cellStyles: cellStyles ?? {}, isRTL, theme });
}
