import { originOf } from "@sunvale/foundation/http/urls";
import type { PageState } from "@sunvale/host/web-view/contract";
import { useState } from "react";
import { NO_PAGE } from "./model";

/** Collects the web view's reports about the page that starts at an address. */
export function usePageReports(address: string) {
  const [page, setPage] = useState(NO_PAGE);
  /** The site of the first page, after redirects. */
  const [origin, setOrigin] = useState<string>();
  const [hasFailed, setHasFailed] = useState(false);
  const isElsewhere = origin !== undefined && originOf(page.url) !== origin;
  return {
    page,
    /** The page failed, or the viewer is on another site: neither has a link back to the app. */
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
