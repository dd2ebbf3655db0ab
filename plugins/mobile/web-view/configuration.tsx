/*
 * Hands a screen its settings through a React context. The wrapper finds the screen's record,
 * fills the general, style and text values from the manifest's field lists, and passes data on as
 * it stands in the record. Components further down read the context and need not know where the
 * record came from.
 */
import type { LocalizedTexts } from "@sunvale/config/formats";
import { isRecord } from "@sunvale/config/values/isRecord";
import { ownMember } from "@sunvale/config/values/ownMember";
import { populateConfigurationValues, populateStyles } from "@sunvale/config/values/populate";
import { useLocalizedStrings } from "@sunvale/foundation/localization/localizedStrings";
import { useCurrentScreenData } from "@sunvale/foundation/navigation/screenHooks";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { asText } from "@sunvale/foundation/values/text";
import { type ComponentType, createContext, useMemo } from "react";
import { getGeneral, getLocalization, getStyles, IDENTIFIER } from "./manifest";
import type { WebViewScreenProps } from "./model";

type Values = Readonly<Record<string, unknown>>;

export interface WebViewConfiguration {
  general: Values;
  styles: Values;
  data: unknown;
  localization: Values;
}

/**
 * Readers outside the wrapper get this empty object for a group, so a setting is undefined there
 * instead of the read failing.
 */
const NOTHING: Values = {};

/** The screen's configuration, with the manifest's defaults. */
export const ConfigurationContext = createContext<WebViewConfiguration>({
  general: NOTHING,
  styles: NOTHING,
  data: undefined,
  localization: NOTHING,
});

/**
 * This tests no more than isRecord does, so the shape of the texts inside is assumed.
 */
const isTexts = (value: unknown): value is LocalizedTexts => isRecord(value);

/**
 * The screen's record in the layout. A link may open this screen without such a record: then the entry itself is
 * used.
 */
function useRecord({ screenData, hookPlugin }: WebViewScreenProps): unknown {
  // Both hooks run before the first branch, because React needs the same hooks in the same order
  // at each render.
  const { rivers } = usePickFromState("rivers");
  const screen = useCurrentScreenData();
  if (hookPlugin) {
    // Hooks get only a part of their screen's record, so the whole one is looked up.
    const id = asText(memberOf(hookPlugin, "screen_id"));
    return ownMember(rivers, id) ?? screen;
  }
  return screen?.type === IDENTIFIER ? screen : screenData;
}

export const withConfiguration = (Screen: ComponentType<WebViewScreenProps>) =>
  function Configured(props: WebViewScreenProps) {
    const record = useRecord(props);
    const localizations = memberOf(record, "localizations");
    const texts = useLocalizedStrings({
      localizations: isTexts(localizations) ? localizations : undefined,
    });
    // The value keeps its identity while the record and the texts keep theirs. Without this, each
    // render of the wrapper would redraw all readers of the context.
    const value = useMemo(
      () => ({
        general: populateConfigurationValues(getGeneral(), memberOf(record, "general")),
        styles: populateStyles(getStyles(), memberOf(record, "styles")),
        data: memberOf(record, "data"),
        localization: populateConfigurationValues(getLocalization(), texts),
      }),
      [record, texts],
    );
    return (
      <ConfigurationContext value={value}>
        <Screen {...props} />
      </ConfigurationContext>
    );
  };
