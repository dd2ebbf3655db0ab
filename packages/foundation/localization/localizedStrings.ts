import { isRecord } from "@sunvale/config/values/isRecord";
import { isWeb } from "@sunvale/host/platform";
import { useSelector } from "react-redux";
import type { StoreState } from "../store/model";
import { inLanguage } from "./inLanguage";
import { getLanguageCode, getPageLanguage } from "./locale";

type Texts = Readonly<Record<string, string | null | undefined>>;

/** Texts by language code. */
interface Localized<Content> {
  localizations?: Readonly<Record<string, Content>> | null;
}

const NO_TEXTS: Texts = {};

/** The texts in the app's language, else in the first language that has any. */
export function useLocalizedStrings({ localizations }: Localized<Texts | null>): Texts {
  const appLanguage = useSelector((state: StoreState) => state.appData.languageCode);
  const chosen = inLanguage(localizations, isWeb() ? getPageLanguage() : appLanguage);
  if (isRecord(chosen)) return chosen;
  return Object.values(localizations ?? {}).find(isRecord) ?? NO_TEXTS;
}

/** The same choice outside a component; nothing when there are no texts at all. */
export function getLocalizations<Content>({
  localizations,
}: Localized<Content>): Content | undefined {
  return inLanguage(localizations, getLanguageCode()) ?? Object.values(localizations ?? {})[0];
}
