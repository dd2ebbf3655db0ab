import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { routeIsPlayerScreen } from "@sunvale/foundation/navigation/routes";
import { getBoolFromConfigValue } from "@sunvale/foundation/values/booleans";
import { isTV } from "@sunvale/host/platform";
import { Focusable } from "@sunvale/rendering/focus/Focusable";
import { focusManager } from "@sunvale/rendering/focus/focusManager";
import { NEIGHBOUR } from "@sunvale/rendering/focus/focusRules";
import { CONTENT_ID, focusTrails } from "@sunvale/rendering/focus/focusTrails";
import { FRAMES } from "@sunvale/rendering/focus/frames";
import { getSystemFocus } from "@sunvale/rendering/focus/systemFocus";
import type { FocusElement, FocusNeighbours } from "@sunvale/rendering/model";
import {
  cloneElement,
  isValidElement,
  memo,
  type ReactNode,
  type RefObject,
  useLayoutEffect,
  useRef,
  useState,
  useSyncExternalStore,
} from "react";
import { StyleSheet, View } from "react-native";
import { getMobileParts } from "../creation/mobileParts";
import { BackgroundImage } from "./containers";
import { FocusTrap } from "./FocusTrap";
import { InteractionManager } from "./InteractionManager";
import { shouldNavbarBeFocusable } from "./navBarRules";
import { LayoutNavBar, TVLayout } from "./TVLayout";

const COMPONENTS = { Background: BackgroundImage, NavBar: LayoutNavBar };

interface ContentWrapperProps {
  children?: ReactNode;
  focused: boolean;
  parentFocus: FocusNeighbours;
}

/** Passes the focus properties on to the screen, which is drawn again only when they change. */
export const ContentWrapper = memo(
  function ContentWrapper({ children, focused, parentFocus }: ContentWrapperProps) {
    return isValidElement<Partial<ContentWrapperProps>>(children)
      ? cloneElement(children, { focused, parentFocus })
      : children;
  },
  (previous, next) =>
    previous.focused === next.focused &&
    Object.values(NEIGHBOUR).every((name) => previous.parentFocus[name] === next.parentFocus[name]),
);

interface StartingFocusProps {
  navBar: RefObject<FocusElement | null>;
  content: RefObject<FocusElement | null>;
}

/** Gives the focus to the menu or to the content as long as nothing has it. It is drawn after both. */
function StartingFocus({ navBar, content }: StartingFocusProps) {
  const { activeRiver, currentRoute, key } = useNavigation();
  const [awaitedOn, awaitBar] = useState<string>();
  const isFocused = useSyncExternalStore(
    focusManager.subscribe,
    () => focusManager.focused !== null,
  );

  const takesFocus = !routeIsPlayerScreen(currentRoute);
  const menu = activeRiver?.navigations?.find(({ category }) => category === "menu");

  useLayoutEffect(() => {
    if (!takesFocus || isFocused || focusManager.focused) return;
    const bar = navBar.current;
    const wantsContent = getBoolFromConfigValue(menu?.rules?.focus_on_content);
    const wantsBar = !focusTrails.isComingBack() && menu && !wantsContent;
    if (wantsBar && !bar && awaitedOn !== key) {
      // The previous screen may have hidden the bar, which then returns with the next drawing.
      awaitBar(key);
      return;
    }
    focusManager.setFocus(wantsBar && bar && !bar.props.disableFocus ? navBar : content);
  });
  return null;
}

/** The television's canvas: the menu above the screen, and the focus that moves between them. */
function TelevisionLayout({ children }: { children?: ReactNode }) {
  const navigator = useNavigation();
  const navBarRef = useRef<FocusElement>(null);
  const contentRef = useRef<FocusElement>(null);
  const canReachNavBar = shouldNavbarBeFocusable(navigator.canGoBack(), navigator.screenData);
  return (
    <>
      {!getSystemFocus() && <FocusTrap />}
      <TVLayout
        Components={COMPONENTS}
        ComponentsExtraProps={{ NavBar: { ref: navBarRef, contentRef } }}
      >
        <Focusable
          frameStyle={FRAMES.fill}
          id={CONTENT_ID}
          isArea
          key={navigator.activeRiver?.id}
          nextFocusUp={canReachNavBar ? navBarRef : null}
          ref={contentRef}
        >
          {(focused, parentFocus) => (
            <ContentWrapper focused={focused} parentFocus={parentFocus}>
              {children}
            </ContentWrapper>
          )}
        </Focusable>
        <StartingFocus content={contentRef} navBar={navBarRef} />
      </TVLayout>
    </>
  );
}

/** Each kind of device has a layout of its own. */
export function PlatformLayout({ children }: { children?: ReactNode }) {
  if (isTV()) return <TelevisionLayout>{children}</TelevisionLayout>;
  const { MobileLayout } = getMobileParts();
  return <MobileLayout>{children}</MobileLayout>;
}

/** Everything between the screen hooks and the route manager, which is its only child. */
export const Layout = ({ children }: { children?: ReactNode }) => (
  <View style={StyleSheet.absoluteFill}>
    <InteractionManager>
      <PlatformLayout>{children}</PlatformLayout>
    </InteractionManager>
  </View>
);
