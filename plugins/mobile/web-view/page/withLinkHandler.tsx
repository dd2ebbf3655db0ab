import { useNestedNavigationContext } from "@sunvale/foundation/contexts/navigationFlags";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { openOutside } from "@sunvale/foundation/navigation/openOutside";
import { getHost } from "@sunvale/host/current";
import { useLatest } from "@sunvale/host/useLatest";
import { useEffect, useRef, useState } from "react";
import { leave } from "../hookProps";
import { webviewLogger } from "../loggers";
import type { PageComponent, PageProps } from "./model";

type Outcome = "webview" | "browser";

/** Other apps must not get a page's address, which may hold the viewer's token. */
const canShow = async (address: string): Promise<boolean> =>
  /^https?:/i.test(address) && (await getHost().links.canOpen(address));

/**
 * Opens an address that is no web page with another app, and closes the screen. A tab stays, since the other tabs would
 * close with it.
 */
export const withLinkHandler = (Page: PageComponent) =>
  function CheckedPage(props: PageProps) {
    const navigator = useNavigation();
    const isInTab = useNestedNavigationContext();
    const [outcome, setOutcome] = useState<Outcome>();
    const latest = useLatest({ navigator, hook: props.hooksProps });

    const first = useRef("");
    first.current ||= props.uri;
    const address = first.current;

    useEffect(() => {
      if (!address) return;
      let isWanted = true;
      const decide = (isPage: boolean) => {
        if (!isWanted) return;
        setOutcome(isPage ? "webview" : "browser");
        if (isPage) return;
        openOutside(address, webviewLogger);
        if (!isInTab) leave(latest.current.hook, latest.current.navigator);
      };
      canShow(address).then(decide, () => decide(false));
      return () => {
        isWanted = false;
      };
    }, [address, isInTab]);

    return outcome === "webview" ? <Page {...props} /> : null;
  };
