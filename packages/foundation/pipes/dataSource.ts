import type { ComponentDataSource } from "@sunvale/config/formats";
import { getHost } from "@sunvale/host/current";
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

/** The address of a component's or a screen's feed. */
export function resolveDataSource(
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
