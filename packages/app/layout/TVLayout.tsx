import type { NavItem } from "@sunvale/config/formats";
import {
  getNavigationProps,
  isMenuDisabled,
  type NavigationProps,
  resolveNavigationPlugin,
} from "@sunvale/foundation/navigation/navBar";
import { useIsNavBarVisible } from "@sunvale/foundation/navigation/navBarHooks";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { isComponent } from "@sunvale/foundation/plugins/isComponent";
import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { Focusable } from "@sunvale/rendering/focus/Focusable";
import type { FocusElement, FocusNeighbours } from "@sunvale/rendering/model";
import { ScreenLayoutContext } from "@sunvale/rendering/screens/screenLayoutContext";
import { PartBoundary } from "@sunvale/rendering/views/PartBoundary";
import {
  type ComponentType,
  type ReactNode,
  type RefObject,
  useContext,
  useMemo,
  useState,
} from "react";
import { View } from "react-native";
import {
  type BackgroundProps,
  LayoutContainer,
  NavBarContainer,
  ScreenContainer,
} from "./containers";
import { getBackgroundImageUrl } from "./navBarRules";
import { ScreenLayoutContextProvider } from "./ScreenLayoutContextProvider";
import { TVTransitioner } from "./TVTransitioner";

export interface LayoutNavBarProps {
  ref?: RefObject<FocusElement | null>;
  contentRef: RefObject<FocusElement | null>;
  isVisible: boolean;
  menuPlugin: PluginRecord | null;
  navigationProps: NavigationProps | null;
}

export interface TVLayoutProps {
  Components: {
    Background: ComponentType<BackgroundProps>;
    NavBar: ComponentType<LayoutNavBarProps>;
  };
  ComponentsExtraProps: {
    Background?: Partial<BackgroundProps>;
    NavBar: Pick<LayoutNavBarProps, "ref" | "contentRef">;
  };
  children?: ReactNode;
}

interface MenuProps extends Partial<NavigationProps> {
  focused: boolean;
  parentFocus: FocusNeighbours;
  isVisible: boolean;
  navigationProps: NavigationProps | null;
}

/** Pictures take no focus, so a menu that holds only pictures takes none either. */
const isNoPicture = ({ type }: NavItem) => !type.includes("image");

/** The menu in its box; the focus enters it from the content below. */
export function LayoutNavBar({ ref, contentRef, menuPlugin, ...props }: LayoutNavBarProps) {
  const navigator = useNavigation();
  const { currentRoute } = navigator;
  const { navigationProps } = props;
  const { componentAnchorPointY } = useContext(ScreenLayoutContext);
  // biome-ignore lint/correctness/useExhaustiveDependencies: what the menu offers follows the route
  const isDisabled = useMemo(() => isMenuDisabled({ navigationProps }, navigator), [currentRoute]);
  const Menu = menuPlugin?.module;
  if (!isComponent<MenuProps>(Menu)) return null;
  // If the menu's area reached into the content, Left and Right could lead there from the topmost row on Apple TV.
  const area = { width: 1920, height: Math.min(230, componentAnchorPointY ?? 230) };
  return (
    // Holds the box, too, because the empty box of a menu that has failed must not take the focus.
    <PartBoundary drawnFrom={[currentRoute]}>
      <Focusable
        disableFocus={isDisabled || !navigationProps?.nav_items.some(isNoPicture)}
        frameStyle={area}
        id="navbar"
        nextFocusDown={contentRef}
        ref={ref}
      >
        {(focused, parentFocus) => (
          <View style={area}>
            <Menu {...props} {...navigationProps} focused={focused} parentFocus={parentFocus} />
          </View>
        )}
      </Focusable>
    </PartBoundary>
  );
}

/** Looked up until there is one: the first screen drawn may have no menu. */
function useMenuPlugin(): PluginRecord | null {
  const { activeRiver } = useNavigation();
  const { plugins } = usePickFromState("plugins");
  const [found, setFound] = useState<PluginRecord | null>(null);
  if (found) return found;
  const navigations = activeRiver?.navigations;
  const plugin = navigations
    ? (resolveNavigationPlugin({ category: "menu", navigations, plugins }) ?? null)
    : null;
  if (plugin) setFound(plugin);
  return plugin;
}

export function TVLayout({ Components, ComponentsExtraProps, children }: TVLayoutProps) {
  const { appState } = usePickFromState("appState");
  return appState.appReady ? (
    <ReadyLayout Components={Components} ComponentsExtraProps={ComponentsExtraProps}>
      {children}
    </ReadyLayout>
  ) : null;
}

function ReadyLayout({ Components, ComponentsExtraProps, children }: TVLayoutProps) {
  const [{ Background, NavBar }] = useState(Components);
  const navigator = useNavigation();
  const { remoteConfigurations } = usePickFromState("remoteConfigurations");
  const [{ app_background_color: backgroundColor }] = useState(useTheme());
  const menuPlugin = useMenuPlugin();
  const isVisible = useIsNavBarVisible();
  const navigationProps = getNavigationProps({ navigator, category: "menu" });

  return (
    <LayoutContainer>
      <ScreenLayoutContextProvider>
        <Background
          backgroundColor={backgroundColor}
          backgroundImageUrl={getBackgroundImageUrl(remoteConfigurations)}
          {...ComponentsExtraProps.Background}
        >
          <NavBarContainer isVisible={isVisible}>
            <NavBar
              {...ComponentsExtraProps.NavBar}
              isVisible={isVisible}
              menuPlugin={menuPlugin}
              navigationProps={navigationProps}
            />
          </NavBarContainer>
          <TVTransitioner navigator={navigator}>
            <ScreenContainer>{children}</ScreenContainer>
          </TVTransitioner>
        </Background>
      </ScreenLayoutContextProvider>
    </LayoutContainer>
  );
}
