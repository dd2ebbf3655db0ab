/*
 * Builds the function that runs when a cell is chosen. It settles which entry was meant, stores it
 * in the entry context, reports the tap to analytics and the logs, and then hands it to exactly
 * one destination: an action link, the screen's own handler or the navigator. The bookkeeping
 * comes first, so it happens for each of these destinations.
 */
import type { UIComponentRecord } from "@sunvale/config/formats";
import { isEmptyOrNil } from "@sunvale/config/values/transforms";
import {
  useAnalytics,
  useSendAnalyticsEventWithFunction,
} from "@sunvale/foundation/analytics/useAnalytics";
import { OrvoPipesEntryContext } from "@sunvale/foundation/contexts/entryContext";
import { sharedHooksLogger } from "@sunvale/foundation/logging/loggers";
import { useProfilerLogging } from "@sunvale/foundation/navigation/hooks";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import type { FeedEntry, OrvoPipesData } from "@sunvale/foundation/pipes/model";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { useLatest } from "@sunvale/host/useLatest";
import { useCallback, useContext } from "react";
import { handleActionSchemeUrl } from "../links/schemeHandlers";
import { CellTapContext, type CellTapHandler } from "./CellTapContext";

const TYPE_MAPPING_DOCS = "ARCHITECTURE.md#the-road-of-one-screen";

interface CellClickOptions {
  item?: FeedEntry;
  component: UIComponentRecord;
  index?: number | null;
  orvoPipesData?: OrvoPipesData;
}

/** A component that handles the taps of all its cells passes the tapped cell. */
export type CellTapAction = (
  entry?: unknown,
  cell?: Pick<CellClickOptions, "item" | "index">,
) => void;

/**
 * Tells a feed entry from whatever else a caller may pass as first argument; anything without an
 * id and a type is ignored in favour of the item from the options.
 */
const isEntry = (value: unknown): value is FeedEntry =>
  !isEmptyOrNil(memberOf(value, "id")) && Boolean(memberOf(value, "type"));

const isHandler = (value: unknown): value is CellTapHandler => typeof value === "function";

const noop = () => {};

/** The function for a tap on one of a component's cells, or for Enter on the focused one. */
export function useCellClick(options: CellClickOptions): CellTapAction {
  const navigator = useNavigation(true);
  const { currentRoute } = navigator;
  const [, setEntryContext] = OrvoPipesEntryContext.useOrvoPipesContext(currentRoute);
  const customTap = useContext(CellTapContext);
  const { sendOnClickEvent } = useAnalytics(options);
  const sendWithScreen = useSendAnalyticsEventWithFunction();
  const logNavigation = useProfilerLogging();
  // Read through a ref, these values can change with each render without giving cells a new tap
  // function; that happens only when the navigator or the route changes.
  const latest = useLatest({
    options,
    setEntryContext,
    customTap,
    sendOnClickEvent,
    sendWithScreen,
    logNavigation,
  });

  const tap = useCallback<CellTapAction>(
    (argument, cell) => {
      const { options: given, customTap: custom, ...use } = latest.current;
      // The tapped cell wins over the hook's options: with `index: 0` there and `{ index: 5 }`
      // here, the tap counts for 5. A component with one hook for all its cells depends on this.
      const { component, item, index, orvoPipesData } = { ...given, ...cell };
      const entry = isEntry(argument) ? argument : item;
      const type = entry?.type?.value;
      use.setEntryContext(entry);
      // A missing type is only reported; the tap still goes on to the handler or the navigator.
      if (!type) {
        sharedHooksLogger.warning({
          message:
            "The feed or feed item selected is missing content type. For more info see link to docs below.",
          data: { item: entry, docs: TYPE_MAPPING_DOCS },
        });
      }
      use.sendWithScreen({
        sendAnalyticsFunction: use.sendOnClickEvent,
        extraProps: {
          item: entry,
          index,
          component,
          orvoPipesData,
          screenData: navigator.screenData,
        },
      });
      if (entry?.id !== undefined) use.logNavigation(String(entry.id));
      sharedHooksLogger.log({
        message: "on cell tap",
        data: { item: entry, customTapAction: String(isHandler(custom)), component, currentRoute },
      });

      const href = entry?.link?.href;
      // The order decides: an action link is followed even if the screen handles taps itself. An
      // action without an address continues below like any other entry.
      if (type === "action" && href) return handleActionSchemeUrl({ url: href });
      if (isHandler(custom)) return custom(entry, index);
      const target = component.data?.target;
      // A target set on the component replaces the entry's `screen_type` in a copy, so the entry
      // from the feed stays unchanged.
      navigator.push(target ? { ...entry, screen_type: target } : (entry ?? {}));
    },
    [navigator, currentRoute],
  );
  // Only an explicit false turns taps off; a missing rule leaves the cells selectable. The choice
  // comes after all hooks, whose order must not vary.
  return options.component.rules?.component_cells_selectable === false ? noop : tap;
}
