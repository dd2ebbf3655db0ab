import type { LayoutScreen } from "@sunvale/config/formats";
import { getLocalizations as inAppLanguage } from "@sunvale/foundation/localization/localizedStrings";
import { isNotNil } from "@sunvale/foundation/values/nil";
import { filterObj } from "@sunvale/foundation/values/records";
import { TEXTS } from "../manifest";

export type ScreenTexts = Readonly<Record<string, string | null | undefined>>;

const DEFAULTS = Object.fromEntries(
  TEXTS.map(({ key, initial_value }) => [key, String(initial_value)]),
);

/** The screen's texts in the app's language; the plugin's own texts replace missing ones. */
export const getLocalizations = (localizations: LayoutScreen["localizations"]): ScreenTexts => ({
  ...DEFAULTS,
  ...filterObj((_, text) => isNotNil(text), inAppLanguage({ localizations }) ?? {}),
});
