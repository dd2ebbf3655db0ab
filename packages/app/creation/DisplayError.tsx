/*
 * Draws a full-screen error message for televisions, with one button that goes back and one that
 * asks the host to move the app to the background. Both text colours are worked out first, from
 * the remote app styles or else from the `styles` property, and are then shared by the texts and
 * the button labels. The exported `DisplayError` wraps the plain component to supply its navigator
 * and remote configurations.
 */
import { colourOf } from "@sunvale/config/values/transforms";
import { KITEFRAME_EVENTS } from "@sunvale/foundation/native/bridge";
import { tellHost } from "@sunvale/foundation/native/tellHost";
import type { Navigator } from "@sunvale/foundation/navigation/model";
import { withNavigator } from "@sunvale/foundation/navigation/withNavigator";
import { connectToStore } from "@sunvale/foundation/store/connectToStore";
import type { StoreState } from "@sunvale/foundation/store/model";
import { getAppAsset, getAppStyle } from "@sunvale/foundation/theme/appStyles";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { isWeb } from "@sunvale/host/platform";
import { styleKeys } from "@sunvale/rendering/cells/appStyleKeys";
import { Focusable } from "@sunvale/rendering/focus/Focusable";
import { FocusableGroup } from "@sunvale/rendering/focus/FocusableGroup";
import { PointerArea } from "@sunvale/rendering/focus/PointerArea";
import type { FocusElement } from "@sunvale/rendering/model";
import { useRef } from "react";
import { ImageBackground, StyleSheet, Text, View } from "react-native";

interface DisplayErrorProps {
  /**
   * A code of 404 ends the message with "404". A missing error, a missing code and the number 0
   * all show "UNKNOWN_ERROR", because the fallback is chosen with `||`.
   */
  error?: { code?: string | number };
  styles?: unknown;
  navigator: Navigator;
  remoteConfigurations: StoreState["remoteConfigurations"];
}

const sheet = StyleSheet.create({
  screen: { flex: 1, alignItems: "center", justifyContent: "center" },
  viewport: { width: "100%", height: "100%" },
  title: { fontSize: 48, marginBottom: 24 },
  line: { fontSize: 28, marginBottom: 48, textAlign: "center" },
  buttons: { flexDirection: "row" },
  button: { fontSize: 28, marginHorizontal: 24, paddingHorizontal: 32, paddingVertical: 16 },
});

/** An app style's colour, else the one that the platform's own styles name. */
function textColor(
  name: "MAIN_TEXT" | "FOCUSED_TEXT_COLOR",
  key: string,
  { remoteConfigurations, styles }: DisplayErrorProps,
) {
  const styled = memberOf(getAppStyle(name, remoteConfigurations.styles), "color");
  // For the main text this leads to `styles[style_namespace].loading_error_label.color`. The
  // namespace is asked for at each call, not once when the module loads.
  const path = [styleKeys().style_namespace, key, "color"];
  // The remote style wins; the path is walked only if that style gives null or undefined.
  const color = styled ?? path.reduce(memberOf, styles);
  return colourOf(color);
}

/** The television's message about an error, which support can look up. */
export function DisplayErrorComponent(props: DisplayErrorProps) {
  const { error, navigator, remoteConfigurations } = props;
  // Each button names the other as its neighbour to the right or left. Refs are handed over
  // instead of elements, because neither element exists yet while the buttons are first being
  // drawn.
  const back = useRef<FocusElement>(null);
  const close = useRef<FocusElement>(null);
  const color = textColor("MAIN_TEXT", "loading_error_label", props);
  const focusedColor = textColor("FOCUSED_TEXT_COLOR", "focused_text_color", props);
  // Returns a function, not an element: `Focusable` gets it as its child and supplies the focus
  // state, so the colour follows the focus without any state in this component.
  const label = (text: string) => (focused: boolean) => (
    <PointerArea>
      <Text style={[sheet.button, { color: focused ? focusedColor : color }]}>{text}</Text>
    </PointerArea>
  );
  return (
    <ImageBackground
      source={{ uri: getAppAsset("APP_BACKGROUND_IMAGE", remoteConfigurations) }}
      style={[sheet.screen, isWeb() && sheet.viewport]}
    >
      <Text style={[sheet.title, { color }]}>An error has occured</Text>
      <Text style={[sheet.line, { color }]}>
        {`Reach out to the support representative, and provide them with this error code: ${
          error?.code || "UNKNOWN_ERROR"
        }`}
      </Text>
      <FocusableGroup id="error-screen">
        <View style={sheet.buttons}>
          <Focusable
            id="error-go-back"
            nextFocusRight={close}
            onPress={() => navigator.goBack()}
            ref={back}
          >
            {label("Go Back")}
          </Focusable>
          <Focusable
            id="error-close-app"
            nextFocusLeft={back}
            onPress={() => tellHost(KITEFRAME_EVENTS.MOVE_APP_TO_BACKGROUND)}
            ref={close}
          >
            {label("Close App")}
          </Focusable>
        </View>
      </FocusableGroup>
    </ImageBackground>
  );
}

/**
 * The store's wrapper is the outer one and selects only `remoteConfigurations`; `withNavigator`
 * sits directly around the component. `error` and `styles` are left for the caller to pass.
 */
export const DisplayError = connectToStore(({ remoteConfigurations }) => ({
  remoteConfigurations,
}))(withNavigator(DisplayErrorComponent));
