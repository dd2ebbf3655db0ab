/*
 * Reads the list's configuration, reports through `onLoadFinished` and leaves the drawing to
 * `EntryRows`.
 */
import type { UIComponentProps } from "@sunvale/rendering/model";
import { OrvoUIComponent } from "@sunvale/rendering/screens/OrvoUIComponent";
import { memo, useState } from "react";
import { useComponentConfiguration } from "../../shared/componentConfiguration";
import { EntryRows } from "../../shared/touch/EntryRows";
import { useReportDrawn } from "../../shared/touch/useReportDrawn";
import { getManifest } from "../manifest";

const TouchList = memo(function TouchList(props: UIComponentProps) {
  // The hook runs at each render, but the state keeps the first result, so later configuration
  // changes do not reach a mounted list.
  const [configuration] = useState(useComponentConfiguration(props.component, getManifest));
  useReportDrawn(props.onLoadFinished);
  return <EntryRows {...props} configuration={configuration} />;
});

/** A feed's entries one below the other, on phones and tablets. */
export const List = OrvoUIComponent(TouchList);
