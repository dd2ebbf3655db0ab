import type { DataSourceMapping } from "@sunvale/config/formats";
import { useEffect, useState } from "react";
import { originOf } from "../http/urls";
import { messageOf } from "../values/messageOf";
import { buildPipesUrlLogger as logger } from "./loggers";
import { type PipesRequestParams, RequestBuilder } from "./requestBuilder";
import { useInflatedUrl } from "./useInflatedUrl";

const NO_MAPPING: DataSourceMapping = {};

/** The filled address and the values that its endpoint requires, for components that open the address themselves. */
export function useBuildPipesUrl({
  url: template,
  mapping = NO_MAPPING,
}: {
  url?: string | null;
  /** Null if the address is opened as it is given: then no placeholder in it is filled. */
  mapping?: DataSourceMapping | null;
}) {
  const url = useInflatedUrl({ feedUrl: template, mapping });
  const [built, setBuilt] = useState<{
    origin: string | undefined;
    request: Partial<PipesRequestParams>;
  }>();
  const [error, setError] = useState<unknown>(null);

  useEffect(() => {
    if (!url || built) return;
    let isWanted = true;
    new RequestBuilder().build(url).then(
      (request) => {
        if (isWanted) setBuilt({ origin: originOf(url), request });
      },
      (failure: unknown) => {
        logger.error({ message: messageOf(failure), data: { url } });
        if (isWanted) setError(failure);
      },
    );
    return () => {
      isWanted = false;
    };
  }, [url, built]);

  // The values were made for one host, and must not be sent to another.
  const isForHost = !built || !url || built.origin === originOf(url);
  return { url, requestParams: isForHost ? (built?.request ?? null) : {}, error };
}
