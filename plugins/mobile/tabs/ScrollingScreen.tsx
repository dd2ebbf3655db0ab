import type { LayoutScreen, UIComponentRecord } from "@sunvale/config/formats";
import { ComponentsMap } from "@sunvale/rendering/screens/ComponentsMap";
import { useKeptPlace } from "@sunvale/rendering/screens/touch/keptPlaces";
import { ScreenScroll, scrollIdOf } from "@sunvale/rendering/screens/touch/ScreenScroll";
import {
  type ReactNode,
  type RefObject,
  useCallback,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from "react";
import { type ScrollView, useWindowDimensions, View } from "react-native";
import { ComponentsView } from "./ComponentsView";
import { useConfiguration } from "./configuration";
import { useSteadyPlace } from "./useSteadyPlace";

interface ScrollingScreenProps {
  screenData: LayoutScreen;
  components: UIComponentRecord[];
  tabs: ReactNode;
  tabId: unknown;
  content: ReactNode;
}

/** Browsers would otherwise change the scroll position when a new tab's content loads. */
const FILL: object = { flex: 1, overflowAnchor: "none" };

/** The longest time, in milliseconds, that the tabs wait for the components above them. */
const PATIENCE = 5000;

/**
 * Whether the tabs still wait for the components above them, which would push them down. A viewer who comes back
 * finds the screen as it was.
 */
function useWaiting(screenId: string) {
  const { place } = useKeptPlace(scrollIdOf(screenId));
  const [isWaiting, setIsWaiting] = useState(place === undefined);
  const stopWaiting = useCallback(() => setIsWaiting(false), []);
  useEffect(() => {
    const timer = setTimeout(stopWaiting, PATIENCE);
    return () => clearTimeout(timer);
  }, [stopWaiting]);
  return { isWaiting, stopWaiting };
}

interface AboveTabsProps {
  ref: RefObject<View | null>;
  isWaiting: boolean;
  children: ReactNode;
}

function AboveTabs({ ref, isWaiting, children }: AboveTabsProps) {
  const { height } = useWindowDimensions();
  // Waiting tabs are below the visible area, where they can already load.
  const minHeight = isWaiting ? height : 0;
  const onLayout = useSteadyPlace(ref, minHeight);
  return (
    <View onLayout={onLayout} ref={ref} style={{ minHeight }}>
      {children}
    </View>
  );
}

/** Scrolls the components above the tabs, the tabs and their content together. */
export function ScrollingScreen(props: ScrollingScreenProps) {
  const { screenData, components, tabs, tabId, content } = props;
  const { sticky_tab_bar } = useConfiguration();
  const scroller = useRef<ScrollView>(null);
  const above = useRef<View>(null);
  const shownTab = useRef(tabId);
  const { isWaiting, stopWaiting } = useWaiting(screenData.id);
  // A newly selected tab is shown from its top, right below the sticky row of tabs.
  useLayoutEffect(() => {
    if (shownTab.current === tabId) return;
    shownTab.current = tabId;
    const { offsetHeight: y = 0 } = above.current ?? {};
    // A busy phone reports its scroll position late, so the list itself is asked.
    const { scrollTop = 0 } = scroller.current?.getNativeScrollRef() ?? {};
    if (scrollTop > y) scroller.current?.scrollTo({ y, animated: false });
  }, [tabId]);
  return (
    <ScreenScroll
      ref={scroller}
      screenId={screenData.id}
      stickyHeaderIndices={tabs && sticky_tab_bar ? [1] : undefined}
      style={FILL}
    >
      <AboveTabs isWaiting={isWaiting} ref={above}>
        <ComponentsView>
          <ComponentsMap
            isScreenWrappedInContainer
            onLoaded={stopWaiting}
            riverComponents={components}
            riverId={screenData.id}
          />
        </ComponentsView>
      </AboveTabs>
      {tabs}
      {content}
    </ScreenScroll>
  );
}
