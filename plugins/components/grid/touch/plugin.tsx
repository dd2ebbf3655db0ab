/*
 * Draws the grid on phones and tablets by handing EntryRows its columns, alignment and
 * configuration. The layout listeners of useForceLoadNextPage go along, so that the rows report
 * their heights and a second page is asked for when the first one fills the grid.
 */
import { useDimensions } from "@sunvale/foundation/device/dimensions";
import type { UIComponentProps } from "@sunvale/rendering/model";
import { OrvoUIComponent } from "@sunvale/rendering/screens/OrvoUIComponent";
import { memo, useState } from "react";
import { useComponentConfiguration } from "../../shared/componentConfiguration";
import { EntryRows } from "../../shared/touch/EntryRows";
import { useReportDrawn } from "../../shared/touch/useReportDrawn";
import { alignmentOf, columnsOf, columnsOn } from "../columns";
import { getManifest } from "../manifest";
import { useForceLoadNextPage } from "./useForceLoadNextPage";

/**
 * Used when no loadNextData is given, since the hook calls its loadNextPage without a check.
 */
const noop = () => {};

const TouchGrid = memo(function TouchGrid(props: UIComponentProps) {
  const { component, orvoPipesData, loadNextData = noop, onLoadFinished } = props;
  // The hook runs at each render, but useState keeps its first result, so later changes to the
  // configuration do not reach a mounted grid.
  const [configuration] = useState(useComponentConfiguration(component, getManifest));
  const { values, gutterVertical } = configuration;
  // Follows the screen's size, so turning a phone changes the number of columns.
  const columns = columnsOn(useDimensions("screen"), columnsOf(values, 2));
  useReportDrawn(onLoadFinished);
  const listeners = useForceLoadNextPage({
    numColumns: columns,
    itemsCount: orvoPipesData?.data?.entry?.length ?? 0,
    gutterHeight: gutterVertical,
    loadNextPage: loadNextData,
  });
  return (
    <EntryRows
      {...props}
      {...listeners}
      alignment={alignmentOf(values)}
      columns={columns}
      configuration={configuration}
    />
  );
});

/** A feed's entries in columns, on phones and tablets. */
export const Grid = OrvoUIComponent(TouchGrid);
