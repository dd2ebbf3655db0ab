import type { ComponentDataSource } from "@sunvale/config/formats";
import { getHost } from "@sunvale/host/current";
import { getMethod } from "../http/getMethod";
import { encodeForUrl } from "../values/encodeForUrl";
import { isEmpty } from "../values/isEmpty";
import { getInflatedDataSourceUrl, getSearchContext } from "./inflation";

export interface DataSourceContexts {
  entry: unknown;
  screen: unknown;
  /** The search text. */
  query: string;
}

export interface DataSource {
  url?: string;
  type?: string | null;
}

export const FAVOURITES = "FAVOURITES";

/** For these types, the source may be the id of a collection or a category of the service. */
const ID_ADDRESSES: Record<string, (id: string) => string> = {
  KESTOVA_COLLECTION: (id) => `&collectionId=${id}`,
  KESTOVA_CATEGORY: (id) => `&categoryId=${id}&platform=${getHost().identity.os}`,
};

/**
 * The address of a component's or a screen's feed. Feeds are stored by their addresses, so the body of a POST request
 * is a part of it: behind "#", where no server sees it.
 */
export function resolveDataSource(
  data: ComponentDataSource | null | undefined,
  contexts: DataSourceContexts,
): DataSource {
  const source = findSource(data, contexts);
  const { method, bodyParams } = data ?? {};
  const isPosted = source.url && getMethod({ method }) === "post" && !isEmpty(bodyParams);
  return isPosted
    ? { ...source, url: `${source.url}#${encodeForUrl(JSON.stringify(bodyParams))}` }
    : source;
}

function findSource(
  data: ComponentDataSource | null | undefined,
  { entry, screen, query }: DataSourceContexts,
): DataSource {
  const { type, mapping } = data ?? {};
  const source = String(data?.source ?? "");
  if (type === FAVOURITES) return { url: source || FAVOURITES, type };
  if (!source) return { type };

  const idAddress = type && ID_ADDRESSES[type];
  if (idAddress && !source.includes("://")) {
    return { url: `kestova://fetchData?type=${type}${idAddress(source)}`, type };
  }
  if (!mapping) return { url: source, type };
  const contexts = { entry, screen, search: getSearchContext(query, mapping) };
  return { url: getInflatedDataSourceUrl({ source, mapping, contexts }), type };
}
