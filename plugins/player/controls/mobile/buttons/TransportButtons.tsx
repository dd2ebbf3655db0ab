import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { playerManager } from "../../../core/playerManager";
import { showSubtitleButton } from "../../trackRows";
import { Shielded } from "../layers/Shielded";
import type { ControlProps, LayoutProps } from "../model";
import { ActionButton } from "./ActionButton";
import { AirPlayButton, shouldRenderAirPlayBtn } from "./AirPlayButton";
import { Button, HorizontalSeparator } from "./Button";

interface TransportButtonsProps extends ControlProps, Pick<LayoutProps, "actionButtons"> {
  content?: FeedEntry;
  languageData?: LayoutProps["languageData"];
  isFullscreen: boolean;
  isModal: boolean;
}

/** The buttons for the languages, the entry's actions, and closing the film. */
export function TransportButtons(props: TransportButtonsProps) {
  const { content, value, visible, keepAlive, languageData, isFullscreen, isModal } = props;
  const press = (command: () => void) => () => {
    keepAlive();
    if (visible) command();
  };
  const place = isFullscreen ? "fullscreen" : "inline";
  const isClosable = !isModal || Boolean(value(`${place}_player_close_button_enabled`));
  return (
    <View style={styles.row}>
      {showSubtitleButton(languageData) && (
        <Apart>
          <Button
            icon="subtitle_on"
            name="subtitle"
            onPress={press(() => playerManager.invokeHandler("subtitle"))}
            size="small"
            value={value}
          />
        </Apart>
      )}
      {props.actionButtons.filter(Boolean).map((name) => (
        <Apart key={name}>
          <Shielded keepAlive={keepAlive} visible={visible}>
            <ActionButton content={content} name={name} />
          </Shielded>
        </Apart>
      ))}
      {shouldRenderAirPlayBtn() && (
        <Apart>
          <Shielded keepAlive={keepAlive} visible={visible}>
            <AirPlayButton size="small" />
          </Shielded>
        </Apart>
      )}
      {isClosable && (
        <Apart>
          <Button
            icon="close"
            name="close"
            onPress={press(() => playerManager.close())}
            size="medium"
            value={value}
          />
        </Apart>
      )}
    </View>
  );
}

const Apart = ({ children }: { children: ReactNode }) => (
  <>
    <HorizontalSeparator />
    {children}
  </>
);

const styles = StyleSheet.create({
  row: { flexDirection: "row", justifyContent: "flex-end", alignItems: "flex-end" },
});
