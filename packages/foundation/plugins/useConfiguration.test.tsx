/*
 * Checks which source wins when a plugin's configuration is put together from the layout, the
 * plugin's stored values and the manifest's defaults. Most tests go through configure, which fills
 * a new store with one plugin, draws a small component that calls the hook, and returns what the
 * hook gave. The numbers differ by source, so a result shows where it came from: 1 and 2 are the
 * manifest's, 10 and 20 the plugin's.
 */
import type { ConfigurationValues, UIComponentRecord } from "@sunvale/config/formats";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { renderToStaticMarkup } from "react-dom/server";
import { Provider } from "react-redux";
import { beforeEach, expect, test } from "vitest";
import { createOrvoStore } from "../createStore";
import type { Navigator, TargetScreen } from "../navigation/model";
import { NavigationContext } from "../navigation/navigationContext";
import { loadAppContextData } from "../store/configuration";
import { dialogTexts, parsePluginConfiguration } from "./configurationHooks";
import { useConfiguration } from "./useConfiguration";

beforeEach(() => installHost(createMemoryHost({ os: "android", isTV: true })));

const number = (key: string, initial_value: number) => ({
  key,
  type: "number_input",
  initial_value,
});
const MANIFEST = {
  identifier: "picker",
  custom_configuration_fields: [number("gap", 1), number("size", 2)],
  styles: { fields: [], updated_keys: { width: "vertical_width", height: "vertical_height" } },
};

type Request = Parameters<typeof useConfiguration>[0];

/**
 * A hook can only be called while a component is drawn, so this one draws nothing and hands the
 * values out through report.
 */
function Reader({
  request,
  report,
}: {
  request: Request;
  report: (values: ConfigurationValues) => void;
}) {
  report(useConfiguration(request));
  return null;
}

function configure(request: Request, screen?: TargetScreen, localizations?: object) {
  const store = createOrvoStore();
  const configuration = { gap: 10, size: 20, nested: { a: 1, b: 2 }, localizations };
  const picker = {
    name: "picker",
    identifier: "picker",
    type: "general",
    module: {},
    configuration,
  };
  loadAppContextData(store.dispatch, { plugins: [picker] });
  // Only the members given here exist; the cast hides that the rest of the navigator is absent.
  const navigator = { data: { screen }, modalData: null } as Partial<Navigator> as Navigator;
  let result: ConfigurationValues = {};
  const report = (values: ConfigurationValues) => {
    result = values;
  };
  // Drawing to a string is synchronous, so result is filled before configure returns, and an error
  // thrown by the hook reaches the caller. Effects do not run here.
  renderToStaticMarkup(
    <Provider store={store}>
      <NavigationContext value={navigator}>
        <Reader report={report} request={request} />
      </NavigationContext>
    </Provider>,
  );
  return result;
}

const component = (styles: UIComponentRecord["styles"]): UIComponentRecord => ({
  id: "1",
  component_type: "picker",
  styles,
});

test("what the layout says wins over the plugin's own values, unless it says nothing", () => {
  // Null and NaN say nothing, so gap falls back to 10 and nested.a to 1. Zero is a real value and
  // stays, and nested is merged member by member, so b is 3.
  const styles = { gap: null, size: 0, nested: { a: Number.NaN, b: 3 }, logo: null };
  const request = {
    pluginManifest: MANIFEST,
    pluginIdentifier: "picker",
    component: component(styles),
  };
  expect(configure(request)).toEqual({
    gap: 10,
    size: 0,
    nested: { a: 1, b: 3 },
    // Only the layout has this one.
    logo: null,
  });
  // Without pluginIdentifier the stored 10 and 20 are not used, although the manifest names the
  // same plugin.
  expect(configure({ pluginManifest: MANIFEST })).toEqual({ gap: 1, size: 2 });
});

test("a plugin's own values that are stored blank count as not set", () => {
  const plugin = { name: "picker", identifier: "picker", type: "general", module: {} };
  const configuration = { gap: "", size: 0, picture: "", text: null, button: false };
  // The switches are on by default, so a button that is still false proves that a stored false is
  // kept, while an empty text or null gives way to true.
  const switches = ["picture", "text", "button"].map((key) => ({
    key,
    type: "switch",
    initial_value: true,
  }));
  const manifest = {
    custom_configuration_fields: [...MANIFEST.custom_configuration_fields, ...switches],
  };
  expect(parsePluginConfiguration({ ...plugin, configuration }, manifest)).toEqual({
    gap: 1,
    size: 0,
    picture: true,
    text: true,
    button: false,
  });
});

test("a style is known by its older key and by its new one", () => {
  // The manifest's updated_keys pair width with vertical_width, so 7 is found under both. The
  // height of 0 stays under its own key but is not copied to the other.
  const request = { pluginManifest: MANIFEST, component: component({ width: 7, height: 0 }) };
  expect(configure(request)).toMatchObject({ width: 7, vertical_width: 7, height: 0 });
  expect(configure(request)).not.toHaveProperty("vertical_height");
});

test("a screen's general values win over its styles", () => {
  // Both parts set size, and the 5 from general replaces the 4. Only the styles set gap, so its 3
  // stays.
  const screen = { id: "s", styles: { gap: 3, size: 4 }, general: { size: 5 } };
  const pluginManifest = { ...MANIFEST, screen: true };
  expect(configure({ pluginManifest }, screen)).toEqual({ gap: 3, size: 5 });
});

test.each([
  ["he", { add: "הוספה" }],
  ["en", { add: "Add", fail: "Failed", cancel: "", age: "18" }],
  // The first language stands in for one that is not configured.
  ["fr", { add: "הוספה" }],
])("the manifest's texts are only English: in %s there are %j", (language, expected) => {
  const text = (key: string, initial_value: string) => ({ key, type: "text_input", initial_value });
  const pluginManifest = {
    identifier: "picker",
    localizations: { fields: [text("add", "Add"), text("fail", "Failed"), text("cancel", "No")] },
  };
  // In English, the missing add and the null fail are filled from the manifest, the empty cancel
  // stays empty because it was set, and the number 18 becomes a text. Hebrew gets no English
  // additions.
  const texts = { he: { add: "הוספה" }, en: { fail: null, cancel: "", age: 18 } };
  installHost(createMemoryHost({ os: "android", isTV: true, language }));
  const request = { pluginManifest, pluginIdentifier: "picker" };
  // The texts lie beside the other values in the result, so those are taken out first and only
  // texts are compared.
  const { gap, size, nested, localizations, ...shown } = configure(request, undefined, texts);
  expect(shown).toEqual(expected);
  // A dialog never has a blank button.
  expect(dialogTexts(Object(shown), pluginManifest)("cancel")).toBe("No");
});

test("a plugin without a name is refused", () => {
  // Neither the manifest nor the request has an identifier here.
  expect(() => configure({ pluginManifest: {} })).toThrow("no plugin id");
});
