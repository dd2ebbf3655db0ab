import type { DataSourceMapping } from "@sunvale/config/formats";
import { sharedHooksLogger } from "../logging/loggers";
import { encodeOnce } from "../values/encodeForUrl";
import { inflateString } from "../values/inflateString";
import { isNotNil } from "../values/nil";
import { valueAt } from "../values/path";
import { TEMPLATE_SEPERATOR } from "./constants";

export interface InflationContexts {
  entry?: unknown;
  screen?: unknown;
  search?: unknown;
}

export const isDynamicUrl = (url: string | undefined): url is string =>
  Boolean(url?.includes(TEMPLATE_SEPERATOR));

export const requiresContext = (
  context: keyof InflationContexts,
  mapping: DataSourceMapping | null | undefined,
) => Object.values(mapping ?? {}).some(({ source }) => source === context);

/** Fills a template with values from the contexts; returns the template unchanged if a value is missing. */
export function getInflatedDataSourceUrl({
  source,
  mapping,
  contexts,
}: {
  source: string | null | undefined;
  mapping?: DataSourceMapping | null;
  contexts: InflationContexts;
}): string | undefined {
  if (!source) return undefined;
  const template = Object.entries(mapping ?? {}).reduce(
    (text, [name, { source: context, property }]) =>
      text.replace(`{{${name}}}`, () => `{{${context}.${property}}}`),
    source,
  );
  if (isEnoughDataToInflateString(contexts, template)) {
    return inflateString({ string: template, data: contexts }) ?? undefined;
  }
  sharedHooksLogger.warning("Not enough data to fully inflate url");
  return source;
}

export function isEnoughDataToInflateString(data: unknown, text: string): boolean {
  const placeholders = text.match(/\{\{[\s\S]*?\}\}/g) ?? [];
  return placeholders.every((placeholder) => {
    const name = placeholder.slice(placeholder.lastIndexOf("{{") + 2, placeholder.indexOf("}}"));
    return isNotNil(valueAt(data, name.trim()));
  });
}

/** The search text under the name that the mapping uses, encoded once. */
export function getSearchContext(
  query: string,
  mapping?: DataSourceMapping | null,
): Record<string, string> {
  const search = Object.values(mapping ?? {}).find(({ source }) => source === "search");
  return { [search?.property ?? "q"]: encodeOnce(query) };
}
