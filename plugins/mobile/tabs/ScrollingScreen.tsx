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

/** By itself a page scrolls along with what a new tab is filled with. */
const FILL: object = { flex: 1, overflowAnchor: "none" };

/** Notes how far the viewer is past what stands above the tabs. */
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

/** The components above the tabs, the tabs and what is in them scroll as one. */
export function ScrollingScreen(props: ScrollingScreenProps) {
  const { screenData, components, tabs, tabId, content } = props;
  const { sticky_tab_bar } = useConfiguration();
  const scroller = useRef<ScrollView>(null);
  const above = useRef<VisibleArea>(null);
  const shownTab = useRef(tabId);
  // Another tab begins at its top, also below a row that has stuck.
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
