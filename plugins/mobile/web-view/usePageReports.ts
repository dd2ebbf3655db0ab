import { originOf } from "@sunvale/foundation/http/urls";
import type { PageState } from "@sunvale/host/web-view/contract";
import { useState } from "react";
import { NO_PAGE } from "./model";

/** What the web view tells of the page that begins at an address. */
export function usePageReports(address: string) {
  const [page, setPage] = useState(NO_PAGE);
  /** Where the address has led to at first. */
  const [origin, setOrigin] = useState<string>();
  const [hasFailed, setHasFailed] = useState(false);
  const isElsewhere = origin !== undefined && originOf(page.url) !== origin;
  return {
    page,
    /** Nothing is shown that the service has made to lead the viewer on or back. */
    isDeadEnd: !address || hasFailed || isElsewhere,
    reports: {
      onNavigationStateChange(state: PageState) {
        setPage(state);
        if (!state.loading) setOrigin((known) => known ?? originOf(state.url));
      },
      onLoadStart: () => setHasFailed(false),
      onFailure: () => setHasFailed(true),
    },
  };
}
