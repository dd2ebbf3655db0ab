/*
 * Makes the TV grid from the shared rows, which take their columns and alignment from the styles.
 */
import { OrvoUIComponent } from "@sunvale/rendering/screens/OrvoUIComponent";
import { createRows } from "../shared/createRows";
import { alignmentOf, columnsOf } from "./columns";
import { getManifest } from "./manifest";

export const Grid = OrvoUIComponent({
  Component: createRows({
    getManifest,
    // Without a usable number in the styles there are 4 columns.
    columnsOf: (styles) => columnsOf(styles, 4),
    // Looks ahead by one full row.
    lookaheadOf: (columns) => columns,
    listId: (componentId) => `grid_component--${componentId}`,
    drawing: { initialNumToRender: 2, windowSize: 3 },
    alignmentOf,
  }),
  options: { skipOnLoadFinished: true },
});
