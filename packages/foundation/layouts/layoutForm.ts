import type { AppLayout, LayoutFileScreen, UIComponentRecord } from "@sunvale/config/formats";
import { coreAppLogger } from "../logging/loggers";
import { getBoolFromConfigValue } from "../values/booleans";
import { listOf, mapOf, orNull, recordOf, textFrom, valuesFrom } from "../values/fromOutside";
import { isEmpty } from "../values/isEmpty";
import { toNumber } from "../values/numbers";

/** Every component needs an id, by which the focus and the scroll position find it again. */
const idFrom = (id: unknown, index: number) => textFrom(id) || `nameless-${index}`;

/** A list of items with different ids: an item that repeats the id of an earlier one counts as nameless. */
const listApart =
  <Item extends { id: string }>(itemFrom: (item: unknown, index: number) => Item | undefined) =>
  (list: unknown) => {
    const taken = new Set<string>();
    return listOf((given, index) => {
      const item = itemFrom(given, index);
      if (!item) return undefined;
      const id = taken.has(item.id) ? idFrom(undefined, index) : item.id;
      taken.add(id);
      return id === item.id ? item : { ...item, id };
    })(list);
  };

/** The members that any record of a layout may have. */
const SETTINGS = {
  name: textFrom,
  assets: orNull(valuesFrom),
  general: orNull(valuesFrom),
  rules: orNull(valuesFrom),
  styles: orNull(valuesFrom),
  advertising: orNull(valuesFrom),
  localizations: orNull(mapOf(mapOf(orNull(textFrom)))),
};

const dataFrom = orNull(
  recordOf({
    source: orNull(textFrom),
    type: orNull(textFrom),
    mapping: orNull(
      mapOf(recordOf({ source: textFrom, property: textFrom }, "source", "property")),
    ),
    method: textFrom,
    bodyParams: valuesFrom,
    target: textFrom,
    plugin_identifier: textFrom,
  }),
);

const componentsFrom: (list: unknown) => UIComponentRecord[] | undefined = listApart(
  recordOf(
    {
      ...SETTINGS,
      id: idFrom,
      component_type: textFrom,
      position: toNumber,
      data: dataFrom,
      ui_components: orNull((list) => componentsFrom(list)),
    },
    "id",
    "component_type",
  ),
);

const switchFrom = (value: unknown) =>
  value === undefined ? undefined : getBoolFromConfigValue(value);

const screenReferenceFrom = recordOf({ screen_id: textFrom }, "screen_id");

const screensFrom = listOf(
  recordOf(
    {
      ...SETTINGS,
      id: textFrom,
      type: (type) => textFrom(type) ?? "general_content",
      home: switchFrom,
      home_offline: switchFrom,
      supports_offline: switchFrom,
      data: dataFrom,
      hooks: orNull(
        recordOf({
          preload_plugins: listOf(screenReferenceFrom),
          postload_plugins: listOf(screenReferenceFrom),
        }),
      ),
      navigations: listOf(recordOf({ id: textFrom }, "id")),
      ui_components: orNull(componentsFrom),
    },
    "id",
    "type",
  ),
);

const navItemsFrom = listApart(
  recordOf(
    {
      ...SETTINGS,
      id: idFrom,
      type: (type) => textFrom(type) ?? "nav_screen",
      title: textFrom,
      position: (position) => (typeof position === "number" ? position : textFrom(position)),
      data: orNull(recordOf({ target: textFrom, source: textFrom })),
    },
    "id",
    "type",
  ),
);

const navigationsFrom = listOf(
  recordOf(
    {
      ...SETTINGS,
      id: textFrom,
      category: textFrom,
      navigation_type: textFrom,
      nav_items: (items) => navItemsFrom(items) ?? [],
    },
    "id",
    "category",
    "nav_items",
  ),
);

const VERSIONS = ["v1", "v2"];

function versionFrom(version: unknown): string {
  const found = isEmpty(version) ? "v1" : VERSIONS.find((known) => known === version);
  if (!found) throw new Error(`The layout has an unknown "api_version": ${version}`);
  return found;
}

/** Screens are found by their ids, so a copy that kept the home screen's id would take its place. */
function screensWithHome(list: unknown) {
  const screens = screensFrom(list) ?? [];
  const home = screens.find((screen) => screen.home);
  if (!home) throw new Error('The layout has no screen with an "id" and "home": true');
  const isCopy = (screen: LayoutFileScreen) => screen !== home && screen.id === home.id;
  if (!screens.some(isCopy)) return screens;
  return screens.map((screen, index) =>
    isCopy(screen) ? { ...screen, id: idFrom(undefined, index) } : screen,
  );
}

const membersFrom: (layout: unknown) => AppLayout | undefined = recordOf(
  {
    id: textFrom,
    api_version: versionFrom,
    screens: screensWithHome,
    navigations: navigationsFrom,
    content_types: mapOf(screenReferenceFrom),
  },
  "api_version",
  "screens",
);

/**
 * Makes sure that a layout has all members that the code reads, whatever the service sent. Records that cannot be
 * repaired are left out. Throws for an unknown version, and without a home screen.
 */
export function layoutFrom(given: unknown): AppLayout | undefined {
  const layout = membersFrom(given);
  if (layout) warnOfMissingScreens(layout);
  return layout;
}

/** A film whose screen is missing opens without the hooks of that screen, such as the sign-in. */
function warnOfMissingScreens({ screens, content_types = {} }: AppLayout): void {
  const types = Object.keys(content_types).filter(
    (type) => !screens?.some(({ id }) => id === content_types[type]?.screen_id),
  );
  if (types.length === 0) return;
  const message = `The layout lacks the screens that its content_types name for: ${types.join(", ")}`;
  coreAppLogger.warning(message);
}
