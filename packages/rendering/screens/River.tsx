import type { Feed, Navigator } from "@sunvale/foundation/model";
import { useLayoutVersion } from "@sunvale/foundation/navigation/hooks";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { withNavigator } from "@sunvale/foundation/navigation/withNavigator";
import { moduleMember } from "@sunvale/foundation/plugins/operations";
import { connectToStore } from "@sunvale/foundation/store/connectToStore";
import { type ReactNode, useEffect, useMemo, useRef } from "react";
import { StyleSheet, View } from "react-native";
import type { FocusNeighbours } from "../model";
import { FeedLoader } from "./FeedLoader";
import { GeneralContentScreen } from "./GeneralContentScreen";
import { ScreenResolver } from "./ScreenResolver";
import { type RiverProps, withRiver } from "./withRiver";

interface RiverComponentProps extends RiverProps {
  navigator: Navigator;
  groupId?: string;
  isInsideContainer?: boolean;
  feedUrl?: string;
  focused?: boolean;
  parentFocus?: FocusNeighbours;
}

const asText = (value: unknown) => (typeof value === "string" && value ? value : null);

/** Only older layouts give a river its feed; newer ones give each component its own. */
function useRiverFeedUrl({ feedUrl, screenData }: RiverComponentProps): string | undefined {
  const isV1 = useLayoutVersion({ isV1: true });
  const source = feedUrl ?? asText(moduleMember(moduleMember(screenData, "content"), "src"));
  return isV1 && source ? source : undefined;
}

/** Puts the feed's words into the nav bar while its river is shown. */
function RiverTitle({ feed, title }: { feed: Feed; title: string | null }) {
  const { setScreenTitle, setScreenSummary } = useNavigation(true);
  useEffect(() => {
    setScreenTitle(feed.title ?? title);
    setScreenSummary(feed.summary ?? null);
  }, [feed, title, setScreenTitle, setScreenSummary]);
  return null;
}

export function RiverComponent(props: RiverComponentProps) {
  const { navigator, river, screenData, groupId, isInsideContainer, focused, parentFocus } = props;
  const title = asText(moduleMember(screenData, "title"));
  const first = useRef({ navigator, title, isInsideContainer });
  useEffect(() => {
    const { navigator: current, title: given, isInsideContainer: isInside } = first.current;
    if (!isInside) current.setScreenTitle(given);
  }, []);
  const riverFeedUrl = useRiverFeedUrl(props);
  // Another route to the same river is another screen, which starts afresh.
  const contentKey = `${river.id}-${navigator.currentRoute}`;

  const content = useMemo(() => {
    const draw = (feed?: Feed): ReactNode => (
      <GeneralContentScreen
        feed={feed}
        focused={focused}
        groupId={groupId}
        isScreenWrappedInContainer={isInsideContainer}
        key={contentKey}
        parentFocus={parentFocus}
        screenId={river.id}
      />
    );
    if (river.type !== "general_content") {
      const data = riverFeedUrl ? { ...river.data, source: riverFeedUrl } : river.data;
      return (
        <ScreenResolver
          focused={focused}
          parentFocus={parentFocus}
          screenData={{ ...river, data, groupId }}
          screenId={river.id}
          screenType={river.type}
        />
      );
    }
    if (!riverFeedUrl) return draw();
    return (
      <FeedLoader feedUrl={riverFeedUrl}>
        {(feed) =>
          feed && (
            <>
              <RiverTitle feed={feed} title={title} />
              {draw(feed)}
            </>
          )
        }
      </FeedLoader>
    );
  }, [contentKey, river, riverFeedUrl, focused, parentFocus, groupId, isInsideContainer, title]);

  return <View style={StyleSheet.absoluteFill}>{content}</View>;
}

/** The framework's screen for the type "river". */
export const River = connectToStore(({ rivers }) => ({ rivers }))(
  withRiver(withNavigator(RiverComponent)),
);
