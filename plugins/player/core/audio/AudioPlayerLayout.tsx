import { isTvOSPlatform, isWeb } from "@sunvale/host/platform";
import type { ReactNode } from "react";
import { ImageBackground, StyleSheet, View } from "react-native";
import { type AudioConfiguration, directionStyles } from "./audioConfiguration";
import { Artwork } from "./parts";

const sheet = StyleSheet.create({
  screen: { ...StyleSheet.absoluteFill, alignItems: "center", justifyContent: "center" },
  // Apple TV's player is opaque. On other televisions the player also draws the controls, so it lies in front.
  inFront: { zIndex: 1 },
  words: { width: 600, height: 362, marginHorizontal: 24 },
  wordsOfWeb: { height: "100%", margin: 10, justifyContent: "center" },
});

interface AudioPlayerLayoutProps {
  artwork: string | undefined;
  configuration: AudioConfiguration;
  children: ReactNode;
}

/** The full-screen layout of televisions: the artwork with the texts beside it. */
export function AudioPlayerLayout({ artwork, configuration, children }: AudioPlayerLayoutProps) {
  const { backgroundImage, backgroundColor, isRTL } = configuration;
  const { flexDirection, justifyContent: alignItems } = directionStyles(isRTL);
  const screen = [sheet.screen, isTvOSPlatform() && sheet.inFront];
  const content = (
    <View
      style={[
        screen,
        { flexDirection, backgroundColor: backgroundImage ? "transparent" : backgroundColor },
      ]}
    >
      {artwork && <Artwork uri={artwork} />}
      <View style={[isWeb() ? sheet.wordsOfWeb : sheet.words, { alignItems }]}>{children}</View>
    </View>
  );
  if (!backgroundImage) return content;
  return (
    <ImageBackground resizeMode="cover" source={{ uri: backgroundImage }} style={screen}>
      {content}
    </ImageBackground>
  );
}
