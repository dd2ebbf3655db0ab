/*
 * Draws the next film as one touchable card: a thumbnail with the ring and skip icon in its
 * middle, then the title and summary. Sizes, distances and the choice of text fields come from the
 * setting, colours and pictures from the configuration. The ring reads the percentage of the
 * countdown by itself, so it does not pass through the card's props.
 */
import { usePlayNextPercentsOfComplete } from "@sunvale/foundation/navigation/playNextPercents";
import { toNumber } from "@sunvale/foundation/values/numbers";
import { asText } from "@sunvale/foundation/values/text";
import { Image, StyleSheet, TouchableOpacity, View } from "react-native";
import type { OverlayConfiguration } from "../configuration";
import { ProgressRing } from "../ProgressRing";
import type { OverlayViewProps } from "../viewProps";
import { OrvoText } from "./OrvoText";
import type { Setting } from "./sizes";

/**
 * Shared by the ring and the icon, which are both centred and so cover the same square.
 */
const SIZE = 40;

/**
 * The icon is absolute so that it lies on the ring. In the normal flow it would stand below the
 * ring and push it off centre.
 */
const styles = StyleSheet.create({
  card: { alignSelf: "flex-end" },
  middle: { ...StyleSheet.absoluteFill, alignItems: "center", justifyContent: "center" },
  icon: { position: "absolute", width: SIZE, height: SIZE },
});

interface CardProps extends OverlayViewProps {
  setting: Setting;
}

/** The next film: its picture with the countdown's ring, and its titles. */
export function PlayNextCard({ configuration, setting, image, ...props }: CardProps) {
  // The name picks the text fields: "tablet_inline" leads to "tablet_inline_content_title_text".
  // The thumbnail is 16 to 9, so a width of 128 gives a height of 72.
  const { thumbnail, name } = setting;
  const borderRadius = toNumber(configuration.thumbnail_corner_radius);
  // Seen behind the picture until it has loaded, or for good when the entry has none.
  const backgroundColor = asText(configuration.thumbnail_placeholder_color);
  const shade = asText(configuration.thumbnail_overlay_asset);
  // The pictures carry the corner radius themselves, because the thumbnail's view does not clip
  // what lies inside it. The shade is drawn after the picture and before the ring, so it darkens
  // the one and not the other.
  const fill = [StyleSheet.absoluteFill, { borderRadius }];
  return (
    <View style={[styles.card, setting.card]}>
      <TouchableOpacity
        accessibilityLabel={props.title}
        onPress={props.onDismiss}
        style={{ width: thumbnail.width }}
        testID="play-next-card"
      >
        <View style={[thumbnail, { borderRadius, backgroundColor, marginBottom: setting.gap }]}>
          {image && <Image source={{ uri: image }} style={fill} />}
          {shade && <Image fadeDuration={0} source={{ uri: shade }} style={fill} />}
          <View style={styles.middle}>
            <CountdownRing configuration={configuration} />
            <Image
              fadeDuration={0}
              source={{ uri: asText(configuration.skip_button_asset_for_inline_and_fullplayer) }}
              style={styles.icon}
            />
          </View>
        </View>
        <OrvoText configuration={configuration} prefix={`${name}_content_title_text`}>
          {props.title}
        </OrvoText>
        <OrvoText configuration={configuration} prefix={`${name}_content_subtitle_text`}>
          {props.summary}
        </OrvoText>
      </TouchableOpacity>
    </View>
  );
}

/** A component of its own, so that each second redraws only the ring. */
const CountdownRing = ({ configuration }: { configuration: OverlayConfiguration }) => (
  <ProgressRing
    color={asText(configuration.circular_progress_color_for_inline_and_fullplayer) ?? "white"}
    percent={usePlayNextPercentsOfComplete() ?? 0}
    size={SIZE}
    strokeWidth={2}
    trackColor={
      asText(configuration.circular_total_color_for_inline_and_fullplayer) ?? "transparent"
    }
  />
);
