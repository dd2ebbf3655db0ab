import type { FeedEntry } from "@sunvale/foundation/model";
import { moduleMember } from "@sunvale/foundation/plugins/operations";
import type { CellState } from "../model";
import type {
  CellConfiguration,
  CellDataBinding,
  CellElement,
  CellElementSpec,
  StyleRecord,
} from "./cellConfiguration";
import { functionForName } from "./dataFunctions";
import { masterCellLogger } from "./loggers";

const isColour = (value: unknown) =>
  value === null ||
  value === undefined ||
  value === "" ||
  typeof value !== "string" ||
  value.startsWith("#") ||
  value.startsWith("rgba") ||
  value === "transparent";

/** Which colours of a style lie in the entry: found once per style, since most have none. */
const entryColours = new WeakMap<StyleRecord, [key: string, path: string][]>();

function findEntryColours(style: StyleRecord): [string, string][] {
  const known = entryColours.get(style);
  if (known) return known;
  const found = Object.entries(style).flatMap<[string, string]>(([key, value]) =>
    /color/i.test(key) && !isColour(value) ? [[key, String(value)]] : [],
  );
  entryColours.set(style, found);
  return found;
}

/** The style with the colours that the entry brings; the same record when it brings none. */
export function resolveColor(entry: FeedEntry, style: StyleRecord | undefined) {
  if (!style) return style;
  let resolved = style;
  for (const [key, path] of findEntryColours(style)) {
    const colour = path.split(".").reduce<unknown>(moduleMember, entry);
    if (colour !== null && colour !== undefined) {
      resolved = { ...resolved, [key]: colour };
    } else {
      masterCellLogger.warning({
        message: `Cannot resolve property ${path} from the entry.`,
        data: { configurationValue: path, entry },
      });
    }
  }
  return resolved;
}

function bind({ func, args }: CellDataBinding, entry: FeedEntry): unknown {
  if (!func) {
    throw new Error(
      "Missing func in the data mapping, please revise or update cell styles configuration",
    );
  }
  return (typeof func === "string" ? functionForName(func) : func)(entry, args);
}

/** Fills a spec from an entry. */
export const configInflater =
  (entry: FeedEntry) =>
  ({ type, style, additionalProps, data = [], elements }: CellElementSpec): CellElement => {
    const props: Record<string, unknown> = { ...additionalProps };
    for (const binding of data) props[binding.propName] = bind(binding, entry);
    return {
      type,
      style: resolveColor(entry, style),
      props,
      elements: Array.isArray(elements) ? elements.map(configInflater(entry)) : elements,
    };
  };

export const defaultDataAdapter =
  ({ content_types }: CellConfiguration) =>
  ({ entry, state = "default" }: { entry: FeedEntry; state?: CellState }): CellElement[] => {
    const states = (content_types[entry.type?.value ?? ""] ?? content_types.default)?.states;
    return (states?.[state] ?? states?.default ?? []).map(configInflater(entry));
  };

export type DataAdapter = typeof defaultDataAdapter;

export const hasElementsSpecificViewType =
  (type: string) =>
  (elements: CellElement[] | null | undefined): boolean =>
    Boolean(
      elements?.some(
        (element) => element?.type === type || hasElementsSpecificViewType(type)(element?.elements),
      ),
    );
