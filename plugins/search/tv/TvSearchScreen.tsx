/*
 * Lays out the television search: a results area and the bar over it, each in its own Focusable.
 * The same query goes to both, so typing in the bar changes what the results show. The styles are
 * prepared here and reach the parts of the bar through a context, while the placeholder and the
 * focus go down as props. Up from the results leads to the bar, and down from the bar leads to the
 * results.
 */
import { populateStyles } from "@sunvale/config/values/populate";
import {
  useLayoutConfiguration,
  usePluginConfiguration,
} from "@sunvale/foundation/plugins/configurationHooks";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { toNumber } from "@sunvale/foundation/values/numbers";
import { Focusable } from "@sunvale/rendering/focus/Focusable";
import { focusTrails } from "@sunvale/rendering/focus/focusTrails";
import { FRAMES } from "@sunvale/rendering/focus/frames";
import { useReadingOrder } from "@sunvale/rendering/focus/readingOrder";
import { useInitialFocus } from "@sunvale/rendering/focus/useInitialFocus";
import type { FocusElement } from "@sunvale/rendering/model";
import { useMemo, useRef } from "react";
import { View } from "react-native";
import { getManifest, IDENTIFIER } from "../manifest/manifest";
import type { SearchScreenProps } from "../model";
import { useWatchSearchContext } from "../query";
import { StylesContext, style } from "./styles";
import { TvSearchBar } from "./TvSearchBar";
import { TvSearchResults } from "./TvSearchResults";

/**
 * One constant object, so that a screen without parentFocus passes the same identity at each
 * drawing.
 */
const NOWHERE = {};

function useConfiguration(screenData: SearchScreenProps["screenData"]) {
  const manifest = getManifest();
  const theme = useTheme();
  // The result is the value of the styles context. Keeping its identity while the inputs are
  // unchanged spares the parts that read it a redraw for each typed letter.
  const styles = useMemo(() => {
    const values = populateStyles(manifest.styles.fields, screenData.styles);
    // The bar's position depends on the screen's actual margin, which comes from the theme when the screen sets none.
    const isOwn = toNumber(screenData.styles?.screen_margin_top) !== undefined;
    return isOwn ? values : { ...values, screen_margin_top: theme.screen_margin_top };
  }, [manifest, screenData.styles, theme]);
  return {
    screen: useLayoutConfiguration(screenData, manifest),
    plugin: usePluginConfiguration(IDENTIFIER, manifest),
    styles,
  };
}

export function TvSearchScreen({ screenData, focused, parentFocus }: SearchScreenProps) {
  const { query } = useWatchSearchContext();
  const { screen, plugin, styles } = useConfiguration(screenData);
  const outer = useReadingOrder(parentFocus ?? NOWHERE);
  // Both refs are made up front because each Focusable names the other one as its neighbour.
  const bar = useRef<FocusElement>(null);
  const results = useRef<FocusElement>(null);
  // A viewer who comes back from a result finds the focus among the results.
  useInitialFocus(focused, focusTrails.isComingBack() ? results : bar);
  const { container, background } = style(styles);
  // The screen's translation comes first; the plugin's fills in when that one is null or
  // undefined.
  const placeholder =
    screen.localizations.placeholder_message ?? plugin.localizations.placeholder_message;
  // The order of the children matters: later siblings are drawn on top, so the background comes
  // first, then the results, then the absolutely placed bar.
  return (
    <StylesContext value={styles}>
      <View style={container}>
        <View style={background} />
        <Focusable
          {...outer}
          frameStyle={FRAMES.fill}
          id="results-screen"
          isArea
          nextFocusUp={bar}
          ref={results}
        >
          {(isFocused, neighbours) => (
            <TvSearchResults
              focused={isFocused}
              parentFocus={neighbours}
              query={query}
              screen={screenData}
            />
          )}
        </Focusable>
        <Focusable
          {...outer}
          frameStyle={FRAMES.over}
          id="search-input"
          nextFocusDown={results}
          ref={bar}
        >
          {(isFocused, neighbours) => (
            <TvSearchBar
              focused={isFocused}
              parentFocus={neighbours}
              placeholder={placeholder}
              query={query}
            />
          )}
        </Focusable>
      </View>
    </StylesContext>
  );
}
