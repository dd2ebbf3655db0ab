/*
 * Lays the offer over the whole film on phones and tablets: a gradient unless it is disabled, then
 * a column with a bar at the top and the next film's card at the bottom. The setting is read once
 * here and handed to both parts, so their sizes, texts and buttons follow the same mode. The
 * countdown's message arrives as a prop. A touch on the card calls onDismiss, while the close
 * button calls onClose.
 */
import { SafeAreaView } from "@sunvale/foundation/device/safeArea";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { asText } from "@sunvale/foundation/values/text";
import { GradientView } from "@sunvale/rendering/views/GradientView";
import type { ReactNode } from "react";
import { Image, StyleSheet, TouchableOpacity, View } from "react-native";
import { CLOSE_ICON, MINIMIZE_ICON } from "../icons";
import type { OverlayViewProps } from "../viewProps";
import { OrvoText } from "./OrvoText";
import { PlayNextCard } from "./PlayNextCard";
import { type Setting, useSetting } from "./sizes";

const SHADE = [
  { position: 0, color: "rgba(0,0,0, 0.8)" },
  { position: 0.2, color: "rgba(0,0,0, 0.5)" },
  { position: 0.6, color: "rgba(0,0,0, 0.5)" },
  { position: 1, color: "rgba(0,0,0, 0.8)" },
];

/**
 * The message takes the free width in a view of its own, so the close button keeps its place at
 * the end of the bar even when the text is switched off and nothing is drawn inside.
 */
const styles = StyleSheet.create({
  column: { ...StyleSheet.absoluteFill, justifyContent: "space-between" },
  bar: { flexDirection: "row", alignItems: "center" },
  message: { flex: 1, marginHorizontal: 12 },
  icon: { width: 40, height: 40 },
});

/** Offers the next film over the one that ends: a touch plays it. */
export function MobilePlayNextOverlay(props: OverlayViewProps) {
  const setting = useSetting();
  return (
    <View style={StyleSheet.absoluteFill} testID="play-next-overlay">
      {!props.configuration.disable_overlay_gradient && (
        <GradientView stops={SHADE} style={StyleSheet.absoluteFill} />
      )}
      <SafeAreaView edges={setting.edges} style={styles.column}>
        <PlayNextTopBar {...props} setting={setting} />
        <PlayNextCard {...props} setting={setting} />
      </SafeAreaView>
    </View>
  );
}

function PlayNextTopBar({ setting, configuration, countdownMessage, ...props }: BarProps) {
  // Minimising goes straight to the navigator instead of through a prop. The button is left out
  // when isFull is set, which also covers a film outside the modal.
  const { minimiseVideoModal } = useNavigation();
  return (
    <View style={[styles.bar, setting.bar]}>
      {!setting.isFull && (
        <IconButton
          icons={[props.minimizeButtonAsset, configuration.minimize_button_asset, MINIMIZE_ICON]}
          label="minimize"
          onPress={minimiseVideoModal}
        />
      )}
      <View style={styles.message}>
        <OrvoText configuration={configuration} prefix="play_next_title_text">
          {countdownMessage}
        </OrvoText>
      </View>
      <IconButton
        icons={[props.closeButtonAsset, configuration.close_button_asset, CLOSE_ICON]}
        label="close"
        onPress={props.onClose}
      />
    </View>
  );
}

interface BarProps extends OverlayViewProps {
  setting: Setting;
}

interface IconButtonProps {
  /** The first one that is set is shown. */
  icons: unknown[];
  /**
   * Screen readers announce it, and the tests find the buttons by it.
   */
  label: string;
  onPress: () => void;
}

/**
 * The order of the list is the order of precedence: the asset from the props, the configured one,
 * then the built-in icon. Blank texts are skipped as well, so an asset set to "" does not hide the
 * icon.
 */
const IconButton = ({ icons, label, onPress }: IconButtonProps): ReactNode => (
  <TouchableOpacity accessibilityLabel={label} onPress={onPress}>
    <Image fadeDuration={0} source={{ uri: icons.map(asText).find(Boolean) }} style={styles.icon} />
  </TouchableOpacity>
);
