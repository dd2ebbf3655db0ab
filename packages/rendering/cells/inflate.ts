/*
 * Turns the specs of a cell configuration into elements that hold an entry's values. The adapter
 * shares equal parts between states once, then picks the trees for the entry's type and state and
 * maps them through an inflater, which runs the bindings and looks up colours. There is one
 * inflater per entry and in it one element per spec, so a part shared by two states gives the
 * identical element. Entries, specs and styles serve as keys by identity, so changing one after
 * its first use leaves old results in place.
 */
import { ELSE } from "@sunvale/config/values/fieldReader";
import { isRecord } from "@sunvale/config/values/isRecord";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { valueAt } from "@sunvale/foundation/values/path";
import { asText } from "@sunvale/foundation/values/text";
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
import { shareUnchangedParts } from "./sharedParts";

/**
 * What passes is read as a path into the entry, such as extensions.brand_color; texts that start
 * with # or rgba are final colours.
 */
const isEntryColour = ([key, value]: [string, unknown]) =>
  /color/i.test(key) &&
  typeof value === "string" &&
  value !== "" &&
  value !== "transparent" &&
  !value.startsWith("#") &&
  !value.startsWith("rgba");

/**
 * The colours of a style that come from the entry: their key, their path and the colour for entries without one. They
 * are looked for once per style, since most have none.
 */
const entryColours = new WeakMap<StyleRecord, [string, ...string[]][]>();

function findEntryColours(style: StyleRecord) {
  const known = entryColours.get(style);
  if (known) return known;
  const found = Object.entries(style)
    .filter(isEntryColour)
    .map<[string, ...string[]]>(([key, value]) => [key, ...String(value).split(ELSE)]);
  // A style without such colours is stored as well, with an empty list, so that it is not searched
  // again.
  entryColours.set(style, found);
  return found;
}

/** The style with the entry's colours, or the same record if it takes none from the entry. */
export function resolveColor(entry: FeedEntry, style: StyleRecord | undefined) {
  if (!style) return style;
  let resolved = style;
  for (const [key, path = "", otherwise] of findEntryColours(style)) {
    const own = asText(valueAt(entry, path));
    const colour = own ?? otherwise;
    // Copies instead of writing into the style, because the same record serves other entries too.
    if (colour) resolved = { ...resolved, [key]: colour };
    if (!own) {
      masterCellLogger.warning({
        message: `Cannot resolve property ${path} from the entry.`,
        data: { configurationValue: path, entry },
      });
    }
  }
  return resolved;
}

/** Properties of buttons and progress bars that hold styles, too. */
const FURTHER_STYLES = ["containerStyles", "focusedStyles", "normalStyles"];

function bind({ func, args }: CellDataBinding, entry: FeedEntry): unknown {
  if (!func) {
    throw new Error(
      "Missing func in the data mapping, please revise or update cell styles configuration",
    );
  }
  // A configuration can name its function, while specs built in code, such as those with entryAs,
  // pass the function itself.
  return (typeof func === "string" ? functionForName(func) : func)(entry, args);
}

/** Fills specs with an entry's values. The same spec always returns the same element. */
export function configInflater(entry: FeedEntry) {
  const filled = new Map<CellElementSpec, CellElement>();
  return function inflate(spec: CellElementSpec, key = 0): CellElement {
    const known = filled.get(spec);
    // The position is part of the element, so a spec that is met again at another position is
    // filled anew and replaces the one kept before.
    if (known?.key === key) return known;
    const { type, style, additionalProps, data = [], elements } = spec;
    const props: Record<string, unknown> = { ...additionalProps };
    for (const binding of data) props[binding.propName] = bind(binding, entry);
    // Runs after the bindings, because these styles may come from one of them.
    for (const name of FURTHER_STYLES) {
      const further = props[name];
      if (isRecord(further)) props[name] = resolveColor(entry, further);
    }
    const element = {
      type,
      style: resolveColor(entry, style),
      props,
      elements: Array.isArray(elements) ? elements.map(inflate) : elements,
      key,
    };
    filled.set(spec, element);
    return element;
  };
}

export function defaultDataAdapter(configuration: CellConfiguration) {
  const { content_types } = shareUnchangedParts(configuration);
  // Held weakly, so that the filled elements can go when their entry is no longer used.
  const inflaters = new WeakMap<FeedEntry, ReturnType<typeof configInflater>>();
  return ({ entry, state = "default" }: { entry: FeedEntry; state?: CellState }): CellElement[] => {
    const inflate = inflaters.get(entry) ?? configInflater(entry);
    inflaters.set(entry, inflate);
    // The type is settled before the state: a type with trees of its own but none for "focused"
    // uses its own default state, not the focused trees of the default type. If nothing is found,
    // the cell has no elements.
    const states = (content_types[entry.type?.value ?? ""] ?? content_types.default)?.states;
    return (states?.[state] ?? states?.default ?? []).map(inflate);
  };
}

export type DataAdapter = typeof defaultDataAdapter;

/**
 * Goes through children at every depth and stops at the first match; missing children count as no
 * match.
 */
export const hasElementsSpecificViewType =
  (type: string) =>
  (elements: readonly CellElement[] | null | undefined): boolean =>
    Boolean(
      elements?.some(
        (element) => element?.type === type || hasElementsSpecificViewType(type)(element?.elements),
      ),
    );
