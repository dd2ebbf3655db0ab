import type { LayoutScreen, UIComponentRecord } from "@sunvale/config/formats";
import { ComponentsMap } from "@sunvale/rendering/screens/ComponentsMap";
import { ScreenScroll } from "@sunvale/rendering/screens/touch/ScreenScroll";
import { useVisibleArea, type VisibleArea } from "@sunvale/rendering/screens/touch/useVisibleArea";
import { type ReactNode, type RefObject, useLayoutEffect, useRef } from "react";
import { type ScrollView, View } from "react-native";
import { ComponentsView } from "./ComponentsView";
import { useConfiguration } from "./configuration";

interface ScrollingScreenProps {
  screenData: LayoutScreen;
  components: UIComponentRecord[];
  tabs: ReactNode;
  tabId: unknown;
  content: ReactNode;
}

/** Browsers would otherwise change the scroll position when a new tab's content loads. */
const FILL: object = { flex: 1, overflowAnchor: "none" };

/** Records how far the viewer has scrolled relative to the components above the tabs. */
function AboveTabs({
  seen,
  children,
}: {
  seen: RefObject<VisibleArea | null>;
  children: ReactNode;
}) {
  const view = useRef<View>(null);
  useVisibleArea(view, (area) => {
    seen.current = area;
  });
  return <View ref={view}>{children}</View>;
}

/** Scrolls the components above the tabs, the tabs and their content together. */
export function ScrollingScreen(props: ScrollingScreenProps) {
  const { screenData, components, tabs, tabId, content } = props;
  const { sticky_tab_bar } = useConfiguration();
  const scroller = useRef<ScrollView>(null);
  const above = useRef<VisibleArea>(null);
  const shownTab = useRef(tabId);
  // A newly selected tab is shown from its top, right below the sticky row of tabs.
  useLayoutEffect(() => {
    if (shownTab.current === tabId) return;
    shownTab.current = tabId;
    const { top = 0, length = 0 } = above.current ?? {};
    if (top > length) scroller.current?.scrollTo({ y: length, animated: false });
  }, [tabId]);
  return (
    <ScreenScroll
      ref={scroller}
      screenId={screenData.id}
      stickyHeaderIndices={tabs && sticky_tab_bar ? [1] : undefined}
      style={FILL}
    >
      <AboveTabs seen={above}>
        <ComponentsView>
          <ComponentsMap
            isScreenWrappedInContainer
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
