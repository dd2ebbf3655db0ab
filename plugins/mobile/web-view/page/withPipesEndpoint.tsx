import { isRecord } from "@sunvale/config/values/isRecord";
import { toHeaderText } from "@sunvale/foundation/http/httpClient";
import { dropUrlParams, replaceUrlParams } from "@sunvale/foundation/http/urls";
import { useBuildPipesUrl } from "@sunvale/foundation/pipes/useBuildPipesUrl";
import type { PageState } from "@sunvale/host/web-view/contract";
import { useEffect } from "react";
import type { PageComponent, PageProps } from "./model";

const toHeaders = (headers: unknown): Record<string, string> =>
  Object.fromEntries(
    Object.entries(isRecord(headers) ? headers : {}).map(([name, value]) => [
      name,
      toHeaderText(value),
    ]),
  );

/** Opens a page with the parameters and headers that its endpoint requires. */
export const withPipesEndpoint = (Page: PageComponent) =>
  function PipesPage({ uri, onNavigationStateChange, ...props }: PageProps) {
    // The values may contain the viewer's token, so their endpoint must be the one of the very address that opens.
    const { requestParams, error } = useBuildPipesUrl({ url: uri, mapping: null });
    const { onFailure } = props;
    // biome-ignore lint/correctness/useExhaustiveDependencies: reported once per error
    useEffect(() => {
      if (error) onFailure?.();
    }, [error]);
    if (!requestParams) return null;
    const { params = {}, headers } = requestParams;
    // The parameters may contain the viewer's token, so they are removed from the address that is shown and shared.
    const report = (state: PageState) =>
      onNavigationStateChange({ ...state, url: dropUrlParams(Object.keys(params), state.url) });
    return (
      <Page
        {...props}
        headers={toHeaders(headers)}
        onNavigationStateChange={report}
        uri={replaceUrlParams(uri, params)}
      />
    );
  };
