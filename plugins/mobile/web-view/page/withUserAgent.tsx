import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { asText } from "@sunvale/foundation/values/text";
import type { PageComponent, PageProps } from "./model";

/** Sends the host's own user agent, if it has one. */
export const withUserAgent = (Page: PageComponent) =>
  function Named(props: PageProps) {
    const { appData } = usePickFromState("appData");
    return <Page userAgent={asText(appData.userAgent)} {...props} />;
  };
