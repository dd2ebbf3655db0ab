/*
 * Shows a list of screens together with the chosen screen and leads the focus between them. Three
 * wrappers supply selection, configuration and styles through contexts, and PickerView reads the
 * last two to lay out the parts. It turns the neighbours given by its parent into links for the
 * list and the screen, and then decides which of them gets the focus first. If there are no
 * entries yet it draws nothing; if the list is empty, the screen alone takes part in the focus
 * links.
 */
import { useCurrentScreenData } from "@sunvale/foundation/navigation/screenHooks";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { Focusable } from "@sunvale/rendering/focus/Focusable";
import { FocusableGroup } from "@sunvale/rendering/focus/FocusableGroup";
import { focusTrails } from "@sunvale/rendering/focus/focusTrails";
import { FRAMES } from "@sunvale/rendering/focus/frames";
import { useReadingOrder } from "@sunvale/rendering/focus/readingOrder";
import { useInitialFocus } from "@sunvale/rendering/focus/useInitialFocus";
import type { FocusElement, FocusNeighbours, UIComponentProps } from "@sunvale/rendering/model";
import { type ComponentType, type RefObject, useMemo, useRef, useState } from "react";
import { View } from "react-native";
import {
  ConfigurationContext,
  parseConfiguration,
  useScreenPickerConfiguration,
} from "./pickerConfiguration";
import { getStyles, StylesContext, useScreenPickerStyles } from "./pickerStyles";
import { ScreenContainer } from "./ScreenContainer";
import { ScreenSelector } from "./ScreenSelector";
import { withScreenSelectionContextProvider } from "./selection";

type UIComponent = ComponentType<UIComponentProps>;

const withConfigurationContextProvider = (Component: UIComponent): UIComponent =>
  function WithConfiguration(props) {
    const { component } = props;
    // Parsed again only when the component object changes. The result keeps its identity in
    // between, on which the memo of the styles relies.
    const configuration = useMemo(() => parseConfiguration(component), [component]);
    return (
      <ConfigurationContext.Provider value={configuration}>
        <Component {...props} />
      </ConfigurationContext.Provider>
    );
  };

/**
 * A shared object, since a new one at each rendering would make the styles be computed again each
 * time.
 */
const NO_STYLES = {};

/**
 * Reads the configuration from its context, so it must be rendered inside
 * withConfigurationContextProvider.
 */
const withStylesContextProvider = (Component: UIComponent): UIComponent =>
  function WithStyles(props) {
    const configuration = useScreenPickerConfiguration();
    const theme = useTheme();
    const screenStyles = useCurrentScreenData()?.styles ?? NO_STYLES;
    const styles = useMemo(
      () => getStyles(configuration, theme, screenStyles),
      [configuration, theme, screenStyles],
    );
    return (
      <StylesContext.Provider value={styles}>
        <Component {...props} />
      </StylesContext.Provider>
    );
  };

/**
 * A ref instead of an element, so that links can be made before the elements are mounted, while
 * current is still null.
 */
type Target = RefObject<FocusElement | null>;

/** The focus neighbours of the list of screens and of the chosen screen, in reading order. */
export function focusLinks(
  isHorizontal: boolean,
  outer: FocusNeighbours,
  { selector, screen }: { selector: Target; screen: Target },
): { selector: FocusNeighbours; screen: FocusNeighbours } {
  // The list comes first and the screen last in both layouts, so the outer upward neighbour goes
  // to the list and the outer downward and right ones to the screen. Between the two, a horizontal
  // picker links down and up, another one right and left: down from a horizontal list reaches the
  // screen, and up leads back.
  const { nextFocusUp, nextFocusDown, nextFocusRight } = outer;
  return isHorizontal
    ? {
        selector: { nextFocusUp, nextFocusDown: screen },
        screen: { nextFocusUp: selector, nextFocusDown, nextFocusRight },
      }
    : {
        selector: { nextFocusUp, nextFocusRight: screen },
        screen: { nextFocusDown, nextFocusLeft: selector, nextFocusRight },
      };
}

/**
 * Stands for a lack of neighbours, both as the default of parentFocus and for a list without
 * choices.
 */
const NOWHERE = {};

function PickerView({
  component,
  orvoPipesData,
  focused = false,
  parentFocus = NOWHERE,
}: UIComponentProps) {
  const styles = useScreenPickerStyles();
  const isHorizontal = useScreenPickerConfiguration().screen_picker_type === "horizontal";
  // The parent's neighbours are put in reading order before focusLinks hands them out, as it works
  // with directions in that order.
  const outer = useReadingOrder(parentFocus);
  const selector = useRef<FocusElement>(null);
  const screen = useRef<FocusElement>(null);
  const entries = orvoPipesData?.data?.entry;
  // Used for the focus trail and for the group drawn below, which must carry the same id for a
  // returning viewer's trail to match. The ids of both focusable parts start with it too.
  const groupId = `ScreenPickerContainer.${component.id}`;
  // An empty list counts as no choices, yet it passes the check for missing entries, so the picker
  // is still drawn.
  const hasChoices = Boolean(entries?.length);
  // A viewer who comes back from an entry of the chosen screen finds the focus there, not in the list of screens.
  const [isBackInScreen] = useState(
    () => focusTrails.isComingBack() && !focusTrails.stepIn(groupId),
  );
  // The first argument stays falsy until the picker is focused and its entries are there. The
  // screen is the target for a viewer who comes back into it or when there is nothing to choose,
  // otherwise the list. Like the other hooks, this one must run before the early return, as React
  // needs the same hooks at each rendering.
  useInitialFocus(focused && entries, isBackInScreen || !hasChoices ? screen : selector);
  if (!entries) return null;

  // Without choices only the screen beside them can be focused.
  const links = hasChoices
    ? focusLinks(isHorizontal, outer, { selector, screen })
    : { selector: NOWHERE, screen: outer };
  return (
    <FocusableGroup id="river" preferredFocus>
      <FocusableGroup id={groupId} preferredFocus style={styles.focusableContainer}>
        <View style={styles.container}>
          <Focusable
            {...links.selector}
            frameStyle={FRAMES.overWide}
            id={`${groupId}-screen-selector`}
            preferredFocus
            ref={selector}
          >
            {(isFocused: boolean, neighbours: FocusNeighbours) => (
              <ScreenSelector
                entry={entries}
                focused={isFocused}
                groupId={groupId}
                parentFocus={neighbours}
              />
            )}
          </Focusable>
          <View style={styles.screenContainer} testID="screen_container">
            <Focusable
              {...links.screen}
              frameStyle={FRAMES.fill}
              id={`${groupId}-screen-container`}
              isArea
              ref={screen}
            >
              {(isFocused: boolean, neighbours: FocusNeighbours) => (
                <ScreenContainer
                  focused={isFocused}
                  groupId={groupId}
                  parentFocus={neighbours}
                  targetScreen={component.data?.target}
                />
              )}
            </Focusable>
          </View>
        </View>
      </FocusableGroup>
    </FocusableGroup>
  );
}

/**
 * The order matters: the configuration provider must enclose the styles provider, which reads from
 * it, and PickerView needs both around it.
 */
export const Picker = withScreenSelectionContextProvider(
  withConfigurationContextProvider(withStylesContextProvider(PickerView)),
);
