/*
 * Shows the stored favourites as a list drawn by the screen's first UI component, or a text when
 * there are none. Favorites reads the entries on mount and again on FAVORITES_CHANGED, wraps them
 * in a feed and passes it to FavoritesComponent, with a spinner until the first reading is over.
 * On a television the list lies in a sliding view, and both the list and the top menu subscription
 * move it through the same handle.
 */
import type { UIComponentRecord } from "@sunvale/config/formats";
import { isEmptyOrNil } from "@sunvale/config/values/transforms";
import { DOUBLE_PRESS, wait } from "@sunvale/foundation/events/timeLimit";
import { useLocalizedStrings } from "@sunvale/foundation/localization/localizedStrings";
import { useIsRTL } from "@sunvale/foundation/localization/rightToLeft";
import { useCurrentScreenData } from "@sunvale/foundation/navigation/screenHooks";
import { shownScreen } from "@sunvale/foundation/navigation/shownScreen";
import { withNavigator } from "@sunvale/foundation/navigation/withNavigator";
import type { Feed, FeedEntry } from "@sunvale/foundation/pipes/model";
import {
  favoritesListener,
  getShownFavorites,
  without,
} from "@sunvale/foundation/storage/favorites";
import { Spinner } from "@sunvale/foundation/theme/Spinner";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { toNumberWithDefault } from "@sunvale/foundation/values/numbers";
import { isTV, platformSelect } from "@sunvale/host/platform";
import { type ComponentType, useCallback, useEffect, useRef, useState } from "react";
import { Text, type TextStyle, View, type ViewStyle } from "react-native";
import { useNothingToFocus } from "../focus/nothingToFocus";
import { useTopMenuFocusSubscription } from "../focus/topMenuFocus";
import { CUT_OFF } from "../focus/track/cutOff";
import { SlidingView } from "../focus/track/SlidingView";
import type { SlidingHandle } from "../focus/track/sliding";
import type { UIComponentProps } from "../model";
import { ComponentResolver } from "./ComponentResolver";
import { riverLogger } from "./loggers";
import { getPhoneScreen } from "./phoneScreenPort";

export const DEFAULT = {
  alignment: "center",
  backgroundColor: null,
  color: "rgba(0,0,0, 0.8)",
  fontFamily: "sans-serif",
  fontSize: 22,
  letterSpacing: 0,
  lineHeight: 22,
  margin: 0,
  numberOfLines: 1,
  size: "large",
  text: "You don't have any favorites",
} as const;

const toFeed = (entry: FeedEntry[]): Feed => ({
  id: "fav",
  type: { value: "feed" },
  title: "Favorites",
  entry,
});

/**
 * Gives a component a fixed feed, which does not come from a request. It is for plugins from outside: the feed of the
 * screen below changes while it is shown.
 */
export const assignDataSource = (feed: Feed) => (Component: ComponentType<UIComponentProps>) =>
  function WithFeed(props: UIComponentProps) {
    // The feed stands after the spread props, so it replaces any orvoPipesData that the caller
    // passes.
    return <Component {...props} orvoPipesData={{ data: feed, loading: false }} />;
  };

type Styles = Record<string, unknown>;

/** The alignment of a text's lines for each alignment of its box. */
const TEXT_ALIGNMENTS = { "flex-start": "left", center: "center", "flex-end": "right" } as const;
const ALIGNMENTS = ["flex-start", "center", "flex-end"] as const;

/**
 * Gives undefined when no value is filled, so callers that need a result put a fallback last.
 */
const firstFilled = (...values: unknown[]) => values.find((value) => !isEmptyOrNil(value));

/**
 * Sizes and font family are read from keys that carry the platform: with the prefix "ios", the
 * font size comes from empty_text_ios_font_size. Without a prefix no such key is read and the
 * values in DEFAULT apply. The margins, colour and alignment have one key for all platforms.
 */
export function getStyles(styles: Styles = {}, theme: Styles = {}) {
  const prefix = platformSelect({ ios: "ios", android: "android" });
  const textSize = (name: string, fallback: number) =>
    toNumberWithDefault(fallback, prefix && styles[`empty_text_${prefix}_${name}`]);
  const margin = (side: string) =>
    toNumberWithDefault(DEFAULT.margin, styles[`empty_text_margin_${side}`]);
  const text = (value: unknown, fallback: string) => String(firstFilled(value, fallback));
  const background = firstFilled(styles.Background_color, theme.app_background_color);
  // An alignment outside the three known ones becomes "center", which keeps the lookup in
  // TEXT_ALIGNMENTS valid. For example, "flex-end" gives right-aligned lines.
  const alignment =
    ALIGNMENTS.find((each) => each === styles.empty_text_alignment) ?? DEFAULT.alignment;
  const emptyText: TextStyle = {
    justifyContent: alignment,
    textAlign: TEXT_ALIGNMENTS[alignment],
    color: text(styles.empty_text_font_color, DEFAULT.color),
    letterSpacing: textSize("letter_spacing", DEFAULT.letterSpacing),
    lineHeight: textSize("line_height", DEFAULT.lineHeight),
    fontSize: textSize("font_size", DEFAULT.fontSize),
    fontFamily: text(
      prefix && styles[`empty_text_family_${prefix}_font_selector`],
      DEFAULT.fontFamily,
    ),
    backgroundColor: typeof background === "string" ? background : undefined,
    marginTop: margin("top"),
    marginRight: margin("right"),
    marginBottom: margin("bottom"),
    marginLeft: margin("left"),
  };
  // The container takes only the screen's own colour. The theme's colour is a fallback for the
  // text's background alone.
  const own = firstFilled(styles.Background_color);
  const container: ViewStyle = {
    flex: 1,
    alignItems: "center",
    justifyContent: "center",
    backgroundColor: typeof own === "string" ? own : undefined,
  };
  return { emptyText, container };
}

export const getNumberOfLines = (styles: Styles = {}) =>
  toNumberWithDefault(DEFAULT.numberOfLines, styles.empty_text_number_of_lines);

const noop = () => {};

/** Lets a television's last row move as far up as the others. */
const BELOW = { paddingBottom: 1080 };

type FocusProps = Pick<UIComponentProps, "focused" | "parentFocus">;

interface FavoritesComponentProps extends FocusProps {
  component: UIComponentRecord | undefined;
  feed: Feed;
}

export function FavoritesComponent({ component, feed, ...focus }: FavoritesComponentProps) {
  const theme = useTheme();
  const screen = useCurrentScreenData();
  const texts = useLocalizedStrings({ localizations: screen?.localizations });
  const entries = feed.entry ?? [];
  const isRTL = useIsRTL();
  const content = useRef<SlidingHandle>(null);
  // The handle is null while no SlidingView is mounted, as on a phone or with an empty list, and
  // the call then does nothing. The empty dependency list keeps the function the same across
  // renders.
  const slide = useCallback((offset: number) => content.current?.slideTo(offset, true), []);
  useTopMenuFocusSubscription(() => slide(0));

  if (entries.length > 0) {
    // There are favourites here but nothing to draw them with, so the text that says there are
    // none would be untrue.
    if (!component) return null;
    // ComponentResolver keeps what it resolved on mount, so a changed feed reaches the list as a
    // new orvoPipesData prop and needs no second lookup.
    const list = (
      <ComponentResolver component={component} decorators={withNavigator}>
        {(Component, CellRenderer) => (
          <Component
            {...focus}
            CellRenderer={CellRenderer}
            component={component}
            componentIndex={0}
            isScreenWrappedInContainer={false}
            key={component.id}
            onLoadFinished={noop}
            orvoPipesData={{ data: feed, loading: false }}
            scrollRiverByOffset={slide}
          />
        )}
      </ComponentResolver>
    );
    const Scroll = getPhoneScreen()?.Scroll;
    // The phone's Scroll is optional: until getPhoneScreen supplies one, the list is drawn bare.
    if (!isTV()) return Scroll ? <Scroll screenId={component.id}>{list}</Scroll> : list;
    return (
      <View style={[{ flex: 1 }, CUT_OFF]}>
        <SlidingView horizontal={false} isRTL={isRTL} ref={content} style={BELOW}>
          {list}
        </SlidingView>
      </View>
    );
  }
  return (
    <EmptyList
      styles={screen?.styles ?? {}}
      text={texts.favorites_empty_text || DEFAULT.text}
      theme={theme}
    />
  );
}

function EmptyList({ text, styles, theme }: { text: string; styles: Styles; theme: Styles }) {
  // Called in this component and not in FavoritesComponent, because a hook may not be called
  // conditionally and this one must apply only while the list is empty.
  useNothingToFocus();
  const { container, emptyText } = getStyles(styles, theme);
  return (
    <View style={container}>
      <Text numberOfLines={getNumberOfLines(styles)} style={emptyText}>
        {text}
      </Text>
    </View>
  );
}

/**
 * Only the first UI component of the screen is used. A missing or empty list gives undefined,
 * which FavoritesComponent accepts.
 */
const firstComponent = (screenData: unknown): UIComponentRecord | undefined => {
  const { ui_components } = shownScreen(screenData);
  return Array.isArray(ui_components) ? ui_components[0] : undefined;
};

/** The entries that the viewer marked. */
export function Favorites({ screenData, ...focus }: FocusProps & { screenData?: unknown }) {
  // Null means that nothing has been read yet and shows the spinner, while a feed without entries
  // shows the empty text.
  const [feed, setFeed] = useState<Feed | null>(null);
  useEffect(() => {
    let latest = 0;
    // Empty at first, so the first reading has no removed entries to wait for.
    let shown: FeedEntry[] = [];
    const show = async () => {
      latest += 1;
      // Each reading remembers its number. If a change starts reading 3 while reading 2 still
      // waits, reading 2 later finds latest at 3 and gives up, so older entries cannot replace
      // newer ones.
      const reading = latest;
      const entries = await getShownFavorites().catch((error: unknown) => {
        riverLogger.warning({ message: "The favourites cannot be read", data: { error } });
        // A failed reading counts as no favourites, so the spinner gives way to the empty text.
        return [];
      });
      // If an entry left at once, the second press of a double press on its heart would hit the next entry.
      if (without(shown, entries).length > 0) await wait(DOUBLE_PRESS);
      // Checked after both waits, since a newer reading or the unmount may come during either.
      if (reading !== latest) return;
      // Set only when the entries are really displayed, so the next reading compares with what the
      // viewer sees.
      shown = entries;
      setFeed(toFeed(entries));
    };
    void show();
    favoritesListener.on("FAVORITES_CHANGED", show);
    return () => {
      // Raising the number makes a reading that is still under way stop before it sets state.
      latest += 1;
      favoritesListener.removeHandler("FAVORITES_CHANGED", show);
    };
  }, []);
  if (!feed) return <Spinner />;
  return <FavoritesComponent {...focus} component={firstComponent(screenData)} feed={feed} />;
}
