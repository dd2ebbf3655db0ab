/*
 * Draws a complete screen inside another plugin's component. The wrappers at the end supply the
 * river, early feed requests, navigator, dimensions and container state; RiverComponent then works
 * out the river's feed URL and picks a branch by type. General content is drawn here, after its
 * feed if it has one, while other types go to the screen resolver with the river and the opening
 * data merged.
 */
import { ContainerContext } from "@sunvale/foundation/contexts/sharedContexts";
import type { Navigator } from "@sunvale/foundation/navigation/model";
import { withNavigator } from "@sunvale/foundation/navigation/withNavigator";
import type { Feed } from "@sunvale/foundation/pipes/model";
import { useLatest } from "@sunvale/host/useLatest";
import {
  memo,
  type ReactNode,
  useCallback,
  useEffect,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from "react";
import { withDimensionsProvider } from "../../views/DimensionsProvider";
import { FeedLoader } from "../FeedLoader";
import { GeneralContentScreen } from "../GeneralContentScreen";
import { titleOf, useRiverFeedUrl } from "../riverSource";
import { InnerScreenResolver } from "../ScreenResolver";
import { type RiverProps, withRiver } from "../withRiver";
import { WithRiverFeedLoader } from "./WithRiverFeedLoader";

interface RiverComponentProps extends RiverProps {
  navigator: Navigator;
  setIsScreenWrappedInContainer: (isWrapped: boolean) => void;
  feedUrl?: string;
  isInsideContainer?: boolean;
  groupId?: string;
  scrollViewExtraProps?: Record<string, unknown>;
  screenTitle?: string;
  screenSummary?: string;
}

interface Words {
  title: string | null;
  summary: string | null;
}

/** Updates the title and summary in the nav bar when the embedding plugin changes them. */
function useNamedScreen(
  { navigator, isInsideContainer, screenTitle, screenSummary }: RiverComponentProps,
  words: Words,
) {
  // The effect below runs only when the title or summary prop changes. It reads the rest from
  // here, so it sees current values without running for them.
  const latest = useLatest({ navigator, isInsideContainer, words });
  // Starts with the first props, so the effect's first run finds no difference and leaves the nav
  // bar alone.
  const previous = useRef({ screenTitle, screenSummary });
  useEffect(() => {
    const { navigator: current, isInsideContainer: isInside, words: named } = latest.current;
    const { screenTitle: oldTitle, screenSummary: oldSummary } = previous.current;
    // Recorded before the container check, so that a change made inside a container is not taken
    // for a new one later.
    previous.current = { screenTitle, screenSummary };
    if (isInside) return;
    // The prop is only the trigger. The name that is set comes from the feed, or else from the
    // data that opened the screen.
    if (screenTitle !== oldTitle) current.setScreenTitle(named.title);
    if (screenSummary !== oldSummary) current.setScreenSummary(named.summary);
  }, [screenTitle, screenSummary]);
}

/** A screen of a type that a plugin draws. The plugin gets the river together with the data that opened it. */
function PluginScreen({ river, source, ...props }: RiverComponentProps & { source?: string }) {
  const { groupId, screenData } = props;
  // Later spreads win: the river's fields replace those of the entry, and a source replaces only
  // that one field of the river's data. Object() turns missing screen data into an empty object.
  const opened = useMemo(
    () => ({
      groupId,
      ...Object(screenData),
      ...river,
      ...(source && { data: { ...river.data, source } }),
    }),
    [groupId, screenData, river, source],
  );
  return <InnerScreenResolver screenData={opened} screenId={river.id} screenType={river.type} />;
}

function ContentScreen({ river, source, ...props }: RiverComponentProps & { source?: string }) {
  const { groupId, isInsideContainer, screenData, scrollViewExtraProps } = props;
  // Set to true by the map's updater when the viewer pulls, and back to false by the feed loader's
  // refresh callback.
  const [refreshing, setRefreshing] = useState(false);
  const [feed, setFeed] = useState<Feed>();
  const pullToRefreshPipesV1RefreshingStateUpdater = useCallback(
    (isRefreshing: boolean) => setRefreshing(isRefreshing),
    [],
  );
  const title = feed?.title ?? titleOf(screenData);
  useNamedScreen({ river, ...props }, { title, summary: feed?.summary ?? null });
  // Undefined without a source, so that the map gets no refreshing state where there is no river
  // feed to ask for again.
  const mapProps = useMemo(
    () =>
      source
        ? { pullToRefreshPipesV1RefreshingStateUpdater, refreshingPipesV1: refreshing }
        : undefined,
    [source, refreshing, pullToRefreshPipesV1RefreshingStateUpdater],
  );
  const draw = (loaded?: Feed): ReactNode => (
    <GeneralContentScreen
      componentsMapExtraProps={mapProps}
      feed={loaded}
      groupId={groupId}
      isScreenWrappedInContainer={isInsideContainer}
      screenId={river.id}
      scrollViewExtraProps={scrollViewExtraProps}
    />
  );
  // Without a river feed the content is drawn at once. With one, nothing is drawn until the loader
  // hands over a feed.
  if (!source) return draw();
  return (
    <FeedLoader
      feedUrl={source}
      onFeedLoaded={setFeed}
      refreshCallback={() => setRefreshing(false)}
      refreshing={refreshing}
    >
      {(loaded) => loaded && draw(loaded)}
    </FeedLoader>
  );
}

export function RiverComponent(props: RiverComponentProps) {
  const { river, isInsideContainer = false, setIsScreenWrappedInContainer } = props;
  // biome-ignore lint/correctness/useExhaustiveDependencies: told once, before what is inside is shown
  useLayoutEffect(() => setIsScreenWrappedInContainer(isInsideContainer), []);
  const source = useRiverFeedUrl(props);
  const Screen = river.type === "general_content" ? ContentScreen : PluginScreen;
  return <Screen {...props} source={source} />;
}

/** A whole screen, for plugins that show one as a part of their own. */
export const River = memo(
  withRiver(
    WithRiverFeedLoader(
      withNavigator(withDimensionsProvider(ContainerContext.withConsumer(RiverComponent))),
    ),
  ),
);
