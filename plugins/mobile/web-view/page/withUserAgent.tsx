import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { asText } from "@sunvale/foundation/values/text";
import type { PageComponent, PageProps } from "./model";

/** Pages know the app by the name that its host gives it, if it gives one. */
export const withUserAgent = (Page: PageComponent) =>
  function Named(props: PageProps) {
    const { appData } = usePickFromState("appData");
    return <Page userAgent={asText(appData.userAgent)} {...props} />;
  };
