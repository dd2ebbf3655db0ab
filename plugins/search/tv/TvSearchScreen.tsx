import {
  useLayoutConfiguration,
  usePluginConfiguration,
} from "@sunvale/foundation/plugins/configurationHooks";
import { Focusable } from "@sunvale/rendering/focus/Focusable";
import { focusTrails } from "@sunvale/rendering/focus/focusTrails";
import { FRAMES } from "@sunvale/rendering/focus/frames";
import { useReadingOrder } from "@sunvale/rendering/focus/readingOrder";
import { useInitialFocus } from "@sunvale/rendering/focus/useInitialFocus";
import type { FocusElement } from "@sunvale/rendering/model";
import { useRef } from "react";
import { View } from "react-native";
import { getManifest, IDENTIFIER } from "../manifest/manifest";
import type { SearchScreenProps } from "../model";
import { useWatchSearchContext } from "../query";
import { StylesContext, style } from "./styles";
import { TvSearchBar } from "./TvSearchBar";
import { TvSearchResults } from "./TvSearchResults";

const NOWHERE = {};

function useConfiguration(screenData: SearchScreenProps["screenData"]) {
  const manifest = getManifest();
  return {
    screen: useLayoutConfiguration(screenData, manifest),
    plugin: usePluginConfiguration(IDENTIFIER, manifest),
  };
}

export function TvSearchScreen({ screenData, focused, parentFocus }: SearchScreenProps) {
  const { query } = useWatchSearchContext();
  const { screen, plugin } = useConfiguration(screenData);
  const outer = useReadingOrder(parentFocus ?? NOWHERE);
  const bar = useRef<FocusElement>(null);
  const results = useRef<FocusElement>(null);
  // Back from what was found, the viewer goes on among the results.
  useInitialFocus(focused, focusTrails.isComingBack() ? results : bar);
  const { container, background } = style(screen.styles);
  const placeholder =
    screen.localizations.placeholder_message ?? plugin.localizations.placeholder_message;
  return (
    <StylesContext value={screen.styles}>
      <View style={container}>
        <View style={background} />
        <Focusable
          {...outer}
          frameStyle={FRAMES.fill}
          id="results-screen"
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
