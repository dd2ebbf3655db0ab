/*
 * Draws one river and keeps the nav bar's title and summary in step with it. Unless it sits in a
 * container, RiverComponent first sets the bar from the data the river was opened with, then
 * resolves the feed address and passes it down as source. A river of type general_content loads
 * that feed and draws UI components with it, while other types go to the inner resolver together
 * with their opened data. Once a feed has loaded, its own title and summary replace the first
 * ones.
 */
import type { Navigator } from "@sunvale/foundation/navigation/model";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { withNavigator } from "@sunvale/foundation/navigation/withNavigator";
import type { Feed } from "@sunvale/foundation/pipes/model";
import { memo, useEffect, useLayoutEffect, useMemo, useRef } from "react";
import { StyleSheet, View } from "react-native";
import type { FocusNeighbours } from "../model";
import { FeedLoader } from "./FeedLoader";
import { GeneralContentScreen } from "./GeneralContentScreen";
import { titleOf, useRiverFeedUrl, useRiverWithSource } from "./riverSource";
import { InnerScreenResolver } from "./ScreenResolver";
import { type RiverProps, withRiver } from "./withRiver";

interface RiverComponentProps extends RiverProps {
  navigator: Navigator;
  groupId?: string;
  isInsideContainer?: boolean;
  feedUrl?: string;
  focused?: boolean;
  parentFocus?: FocusNeighbours;
  scrollViewExtraProps?: Record<string, unknown>;
}

type ContentProps = RiverComponentProps & { source: string | undefined };

/** Shows the feed's title and summary in the nav bar while its river is shown. */
function RiverTitle({ feed, title }: { feed: Feed; title: string | null }) {
  const { setScreenTitle, setScreenSummary } = useNavigation(true);
  useEffect(() => {
    // Only null or undefined falls back to the title the river was opened with; an empty feed
    // title is kept.
    setScreenTitle(feed.title ?? title);
    setScreenSummary(feed.summary ?? null);
  }, [feed, title, setScreenTitle, setScreenSummary]);
  return null;
}

/** A screen of a type that a plugin draws. */
function PluginRiver({ river, source, groupId, focused, parentFocus }: ContentProps) {
  const opened = useRiverWithSource(river, source);
  // The object stays the same until the opened data or the group changes, so a redraw alone does
  // not hand the plugin new screen data.
  const screenData = useMemo(() => ({ ...opened, groupId }), [opened, groupId]);
  return (
    <InnerScreenResolver
      focused={focused}
      parentFocus={parentFocus}
      screenData={screenData}
      screenId={river.id}
      screenType={river.type}
    />
  );
}

/** A screen made of UI components. */
function ContentRiver({ source, screenData, ...props }: ContentProps) {
  const { navigator, river, groupId, isInsideContainer, focused, parentFocus } = props;
  const draw = (feed?: Feed) => (
    <GeneralContentScreen
      feed={feed}
      focused={focused}
      groupId={groupId}
      isScreenWrappedInContainer={isInsideContainer}
      // The same river on another route is another screen, which starts again.
      key={`${river.id}-${navigator.currentRoute}`}
      parentFocus={parentFocus}
      screenId={river.id}
      scrollViewExtraProps={props.scrollViewExtraProps}
    />
  );
  // Without a feed address the content is drawn at once and RiverTitle never runs. With one,
  // nothing is drawn here until the loader passes a feed.
  if (!source) return draw();
  return (
    <FeedLoader feedUrl={source}>
      {(feed) =>
        feed && (
          <>
            <RiverTitle feed={feed} title={titleOf(screenData)} />
            {draw(feed)}
          </>
        )
      }
    </FeedLoader>
  );
}

export function RiverComponent(props: RiverComponentProps) {
  const { navigator, river, screenData, isInsideContainer } = props;
  // Keeps the values of the first render. The effect below runs once per mount, so a later change
  // of these props cannot overwrite the title that the feed has set.
  const first = useRef({ navigator, title: titleOf(screenData), isInsideContainer });
  // Has to run before the effect that sets the title of a feed which is already loaded.
  useLayoutEffect(() => {
    const { navigator: current, title, isInsideContainer: isInside } = first.current;
    // Mounting a river inside a container must not wipe the title of the screen around it.
    if (isInside) return;
    current.setScreenTitle(title);
    current.setScreenSummary(null);
  }, []);
  const source = useRiverFeedUrl(props);
  // Both candidates are defined at module level, so their identity holds between renders. A
  // component created here would remount the whole river each time.
  const Content = river.type === "general_content" ? ContentRiver : PluginRiver;
  return (
    <View style={StyleSheet.absoluteFill}>
      <Content {...props} source={source} />
    </View>
  );
}

/** The framework's screen for the type "river". */
export const River = memo(withRiver(withNavigator(RiverComponent)));
