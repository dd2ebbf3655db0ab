import { isLyingPhone } from "@sunvale/foundation/device/tablet";
import { asText } from "@sunvale/foundation/values/text";
import { isTV } from "@sunvale/host/platform";
import { TVEventHandlerComponent } from "@sunvale/rendering/focus/TVEventHandlerComponent";
import type { ComponentProps, ReactNode } from "react";
import {
  Image,
  ImageBackground,
  ScrollView,
  StyleSheet,
  useWindowDimensions,
  View,
} from "react-native";
import type { ScreenStyles } from "./styles";

const layout = StyleSheet.create({
  screen: { flex: 1, width: "100%", maxWidth: "100%", alignItems: "center" },
  logoArea: { alignSelf: "flex-start", width: 250, height: 200, paddingLeft: 100, paddingTop: 50 },
  logo: { width: 150, height: 150, resizeMode: "contain" },
  content: {
    flex: 1,
    width: 1390,
    maxWidth: "100%",
    alignItems: "center",
    justifyContent: "center",
    paddingTop: 100,
  },
  narrow: { width: "100%", maxWidth: 480, paddingTop: 0, paddingHorizontal: 24 },
  low: { width: "100%", paddingTop: 0, paddingHorizontal: 48 },
  scroller: { width: "100%" },
  scrolled: { flexGrow: 1, alignItems: "center" },
});

/** The content scrolls on phones, since it is higher than a phone on its side. */
function Content({ children }: { children: ReactNode }) {
  const room = isLyingPhone(useWindowDimensions()) ? layout.low : layout.narrow;
  if (isTV()) return <View style={layout.content}>{children}</View>;
  return (
    <ScrollView contentContainerStyle={layout.scrolled} style={layout.scroller}>
      <View style={[layout.content, room]}>{children}</View>
    </ScrollView>
  );
}

const noop = () => {};

interface LoginScreenWrapperProps {
  tvEventHandler?: ComponentProps<typeof TVEventHandlerComponent>["tvEventHandler"];
  screenStyles: ScreenStyles;
  /** Whether the viewer signs in on the way to another screen or a film. */
  isPrehook: boolean;
  children: ReactNode;
}

/** The background of all screens for signing in and out. */
export function LoginScreenWrapper({
  tvEventHandler = noop,
  screenStyles,
  isPrehook,
  children,
}: LoginScreenWrapperProps) {
  const { width } = useWindowDimensions();
  const screen = [layout.screen, !isTV() && { width }];
  const { background_image, background_color, background_color_prehook } = screenStyles;
  const picture = asText(background_image);
  const logo = asText(screenStyles.client_logo);
  const content = (
    <>
      {isPrehook && logo && (
        <View style={layout.logoArea}>
          <Image source={{ uri: logo }} style={layout.logo} />
        </View>
      )}
      <Content>{children}</Content>
    </>
  );
  // The two are not mixed up: `background_color_prehook` is the colour of a sign-in that is a screen of its own.
  const backgroundColor = asText(isPrehook ? background_color : background_color_prehook);
  return (
    <TVEventHandlerComponent tvEventHandler={tvEventHandler}>
      {picture ? (
        <ImageBackground resizeMode="cover" source={{ uri: picture }} style={screen}>
          {content}
        </ImageBackground>
      ) : (
        <View style={[screen, { backgroundColor }]}>{content}</View>
      )}
    </TVEventHandlerComponent>
  );
}
