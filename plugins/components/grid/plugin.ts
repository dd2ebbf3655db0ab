import { toNumberWithDefault } from "@sunvale/foundation/values/numbers";
import { OrvoUIComponent } from "@sunvale/rendering/screens/OrvoUIComponent";
import type { ViewStyle } from "react-native";
import {
  type ComponentConfiguration,
  createConfigurationContext,
} from "../shared/componentConfiguration";
import { createRows } from "../shared/createRows";
import { getManifest } from "./manifest";

const DEFAULT_COLUMNS = 4;

const ALIGNMENTS: ViewStyle["justifyContent"][] = ["flex-start", "center", "flex-end"];

/** A whole number of columns, and at least one. */
export const columnsOf = ({ component_columns }: ComponentConfiguration): number =>
  Math.max(
    1,
    Math.floor(toNumberWithDefault(DEFAULT_COLUMNS, component_columns) || DEFAULT_COLUMNS),
  );

const { useConfiguration, withConfigurationContextProvider } =
  createConfigurationContext(getManifest);

export const Grid = OrvoUIComponent({
  Component: withConfigurationContextProvider(
    createRows({
      getManifest,
      useConfiguration,
      columnsOf,
      lookaheadOf: (columns) => columns,
      listId: (componentId) => `grid_component--${componentId}`,
      keyOf: ({ id }, index) => `${id}_index:${index}`,
      alignmentOf: ({ component_horizontal_alignment: configured }) =>
        ALIGNMENTS.find((alignment) => alignment === configured) ?? "flex-start",
    }),
  ),
  options: { skipOnLoadFinished: true },
});
