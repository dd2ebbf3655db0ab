import type { ConfigurationValues } from "@sunvale/config/formats";
import { toNumberWithDefault } from "@sunvale/foundation/values/numbers";
import { OrvoUIComponent } from "@sunvale/rendering/screens/OrvoUIComponent";
import type { ViewStyle } from "react-native";
import { createRows } from "../shared/createRows";
import { getManifest } from "./manifest";

const DEFAULT_COLUMNS = 4;

const ALIGNMENTS: ViewStyle["justifyContent"][] = ["flex-start", "center", "flex-end"];

/** A whole number of columns, and at least one. */
const columnsOf = ({ component_columns }: ConfigurationValues): number =>
  Math.max(
    1,
    Math.floor(toNumberWithDefault(DEFAULT_COLUMNS, component_columns) || DEFAULT_COLUMNS),
  );

export const Grid = OrvoUIComponent({
  Component: createRows({
    getManifest,
    columnsOf,
    lookaheadOf: (columns) => columns,
    listId: (componentId) => `grid_component--${componentId}`,
    drawing: { initialNumToRender: 2, windowSize: 3 },
    alignmentOf: ({ component_horizontal_alignment: configured }) =>
      ALIGNMENTS.find((alignment) => alignment === configured) ?? "flex-start",
  }),
  options: { skipOnLoadFinished: true },
});
