import { useOrientation } from "@sunvale/foundation/device/dimensions";
import { useIsTablet } from "@sunvale/foundation/device/tablet";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { AnimatedInOut } from "@sunvale/rendering/views/AnimatedInOut";
import { memo } from "react";
import { StyleSheet, View } from "react-native";
import { Button } from "./buttons/Button";
import { TransportButtons } from "./buttons/TransportButtons";
import { ContentInfo } from "./ContentInfo";
import { delayedFadeIn, fadeInFromTop } from "./layers/animations";
import type { ControlProps, LayoutProps } from "./model";

interface TransportInfoProps
  extends ControlProps,
    Pick<LayoutProps, "layoutState" | "extraButtons" | "actionButtons"> {
  /** Undefined for adverts. */
  content?: FeedEntry;
  languageData?: LayoutProps["languageData"];
}

/** The texts about the playing entry, and the buttons that act on the player as a whole. */
export const TransportInfo = memo(function TransportInfo(props: TransportInfoProps) {
  const { content, value, visible, keepAlive, layoutState } = props;
  const { inline, docked, isModal } = layoutState;
  const isFullscreen = !inline && !docked;
  const isTablet = useIsTablet();
  const orientation = useOrientation();
  const { minimiseVideoModal } = useNavigation();
  const [marginHorizontal, marginTop] = isTablet
    ? [isFullscreen ? 24 : 12, isFullscreen ? 20 : 12]
    : [10, orientation === "portrait" ? 10 : 20];
  return (
    <AnimatedInOut
      animationConfig={isFullscreen ? fadeInFromTop : delayedFadeIn}
      staticStyles={{ ...styles.row, marginHorizontal, marginTop }}
      visible={visible}
    >
      {inline && isModal && (
        <Button
          icon="down"
          name="down"
          onPress={visible ? minimiseVideoModal : keepAlive}
          size="medium"
          value={value}
        />
      )}
      {!inline && (
        <View style={styles.info}>
          <ContentInfo content={content} subtitleStyle={styles.summary} value={value} />
        </View>
      )}
      <View style={styles.buttons}>
        <TransportExtraButtons extraButtons={props.extraButtons} />
        <TransportButtons
          actionButtons={props.actionButtons}
          content={content}
          isFullscreen={isFullscreen}
          isModal={isModal}
          keepAlive={keepAlive}
          languageData={props.languageData}
          value={value}
          visible={visible}
        />
      </View>
    </AnimatedInOut>
  );
});

const TransportExtraButtons = ({ extraButtons = [] }: Pick<LayoutProps, "extraButtons">) =>
  extraButtons.map((ExtraButton, position) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: they have no id, and never change their order
    <ExtraButton key={position} />
  ));

const row = { flexDirection: "row", justifyContent: "space-between" } as const;
const styles = StyleSheet.create({
  row: { ...row, height: 40 },
  info: { flexShrink: 1, marginRight: 24 },
  /** It must not shrink: phones that enlarge all texts would cut it through the middle. */
  summary: { marginRight: 24 },
  buttons: { flexDirection: "row", marginLeft: "auto" },
});
