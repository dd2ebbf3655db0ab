/*
 * Checks how texts, locale and reading direction are chosen when the device, the page and the app
 * data name different languages. The tests install a memory host whose locale and constants stand
 * for the device or page, and where app data matters they also fill a fresh store. Choices are
 * then read through plain functions, or through hooks in a component rendered to static markup.
 * The host is shared by the whole module, so a test that needs another one installs it before it
 * reads anything.
 */
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { renderToStaticMarkup } from "react-dom/server";
import { Provider } from "react-redux";
import { beforeEach, expect, test } from "vitest";
import { createOrvoStore } from "../createStore";
import { merge } from "../store/appData";
import { loadAppContextData } from "../store/configuration";
import { inLanguage } from "./inLanguage";
import { getCountryCode, getLocale } from "./locale";
import { getLocalizations, useLocalizedStrings } from "./localizedStrings";
import { getLocalizations as getDeviceTexts } from "./nativeLocale";
import {
  applyRTLStylesIfNeeded,
  followReadingDirection,
  getIsRTLFromLocalizations,
  useIsRTL,
} from "./rightToLeft";

/**
 * `localeIdentifier` decides the reading direction, while `constants` feed the page's language and
 * the parts of the locale, so a test can make the two disagree.
 */
function install(os: string, localeIdentifier: string, constants: Record<string, unknown> = {}) {
  const communication = { constants, initialProps: {}, kiteframeEvent: () => {} };
  installHost({ ...createMemoryHost({ os, isTV: true }), localeIdentifier, communication });
}

// Replaces the host that the previous test left behind.
beforeEach(() => install("android", "en_US"));

// A device language that is not listed gives way to the first listed one: `de_DE` with `ar, fr` is
// shown in Arabic and runs right to left, with `fr, ar` it does not. No languages at all count as
// left to right.
test.each([
  ["ar_EG", ["en", "ar"], true],
  ["iw_IL", ["en", "he"], true],
  ["iw_IL", ["en", "iw"], true],
  ["de_DE", ["fr", "ar"], false],
  ["de_DE", ["ar", "fr"], true],
  ["ar_EG", [], false],
  ["", ["en"], false],
])("on a device in %s, texts in %j run right to left: %s", (locale, languages, isRTL) => {
  install("android", locale);
  const localizations = Object.fromEntries(languages.map((language) => [language, {}]));
  expect(getIsRTLFromLocalizations(localizations)).toBe(isRTL);
});

test.each(["he", "iw"])(
  "Hebrew texts are found under either code on a device in %s",
  (language) => {
    // Both sides are normalised before they are compared, so all four pairings of `he` and `iw`
    // must match.
    for (const listed of ["he", "iw"])
      expect(inLanguage({ en: "Home", [listed]: "בית" }, language)).toBe("בית");
  },
);

test("the row of a layout follows the reading direction", () => {
  const style = { flexDirection: "row", margin: 5 } as const;
  // `toBe` checks identity: without right-to-left, the caller gets its own style object back and
  // no copy is made.
  expect(applyRTLStylesIfNeeded(style, false)).toBe(style);
  expect(applyRTLStylesIfNeeded(style, true)).toEqual({ flexDirection: "row-reverse", margin: 5 });
});

test("the device lays out each fresh configuration as the arrows move in it", () => {
  const host = createMemoryHost({ os: "android", isTV: true, language: "de" });
  installHost(host);
  const store = createOrvoStore();
  const load = (...languages: string[]) => {
    const localizations = Object.fromEntries(languages.map((language) => [language, {}]));
    loadAppContextData(store.dispatch, { remoteConfigurations: { localizations } });
  };
  load("en", "he");
  followReadingDirection(store);
  expect(host.readingDirections).toEqual(["ltr"]);
  load("he", "en");
  load("ar", "en");
  load("en", "ar");
  // German is never listed, so the first language decides. `he, en` turns the direction to `rtl`,
  // `ar, en` leaves it there without another call to the host, and `en, ar` turns it back: three
  // entries for four configurations.
  expect(host.readingDirections).toEqual(["ltr", "rtl", "ltr"]);
});

/**
 * The null entry comes first to tell the two fallbacks apart: the hook skips it and reaches
 * English, while `getLocalizations` takes the first value as it is.
 */
const TEXTS = {
  broken: null,
  en: { title: "Home" },
  es: { title: "Inicio" },
  he: { title: "בית" },
};

function Title({ localizations }: { localizations?: typeof TEXTS }) {
  const { title = "none" } = useLocalizedStrings({ localizations });
  return `${title} ${useIsRTL()}`;
}

test.each([
  ["android", "es", "Inicio"],
  ["android", "fr", "Home"],
  ["android", "iw", "בית"],
  ["web", "en", "Inicio"],
])("on %s, an app in %s shows the title %s", (os, languageCode, title) => {
  // The page's language is Spanish in every row, so only the web row may follow it; there the app
  // data's `en` must lose.
  install(os, "en_US", { languageCode: "es", languageLocale: "en", countryLocale: "US" });
  const store = createOrvoStore();
  store.dispatch(merge({ languageCode, countryLocale: "US" }));
  // Hebrew is the only configured language, so the device's English falls back to it. That is why
  // every row draws `true`, whatever language the app is in.
  loadAppContextData(store.dispatch, { remoteConfigurations: { localizations: { he: {} } } });
  const draw = (localizations?: typeof TEXTS) =>
    renderToStaticMarkup(
      <Provider store={store}>
        <Title localizations={localizations} />
      </Provider>,
    );
  expect(draw(TEXTS)).toBe(`${title} true`);
  expect(draw()).toBe("none true");
  expect(getLocalizations({ localizations: TEXTS })).toEqual(
    title === "Home" ? TEXTS.broken : { title },
  );
  expect(getLocalizations({})).toBeUndefined();
  expect([getLocale(), getCountryCode()]).toEqual(["en-us", "us"]);
});

test.each([
  ["ES", { title: "Inicio" }],
  ["fr", { title: "Home" }],
  ["he", null],
])("without the store, a device in %s shows %j", (languageLocale, texts) => {
  install("android", "en_US", { languageLocale });
  // Hebrew is listed with null, and null counts as found: a Hebrew device gets null and not the
  // English texts, which only an unlisted language such as `fr` falls back to.
  const localizations = { en: TEXTS.en, es: TEXTS.es, he: null };
  expect(getDeviceTexts({ localizations })).toEqual(texts);
});
