import { DISPLAY_STATES, DisplayStateContext } from "@sunvale/foundation/contexts/sharedContexts";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import type { FocusElement, FocusNeighbours } from "@sunvale/rendering/model";
import { type RefObject, useContext } from "react";
import { Text, View } from "react-native";
import type { TracksState } from "../../core/model";
import { playerManager } from "../../core/playerManager";
import { showSubtitleButton } from "../trackRows";
import { usePlayerValue } from "../usePlayerValue";
import { Button, type ButtonProps } from "./Button";
import { ClickableProgressBar } from "./ClickableProgressBar";
import { elapsedText, playedPercentage, remainingText } from "./progress";
import { useStyles } from "./transportStyles";

interface ProgressBarProps extends Omit<FocusNeighbours, "nextFocusDown"> {
  languageData: TracksState | null;
  disableCaptions: unknown;
  overlayVisibility: boolean;
  setOverlayVisibility: (isOpen: boolean) => void;
  isLive?: boolean;
  backButtonRef: RefObject<FocusElement | null>;
  languageSelectorRef: RefObject<FocusElement | null>;
  keepAlive: () => void;
}

/** The back button, the film's progress, and the button for its languages. */
export function ProgressBar(props: ProgressBarProps) {
  const { isLive, keepAlive, overlayVisibility, setOverlayVisibility } = props;
  const { nextFocusUp, nextFocusLeft, nextFocusRight } = props;
  const { setDisplayState } = useContext(DisplayStateContext.baseContext);
  const styles = useStyles(["progressContainer", "progressBarContainer"]);
  const openLanguages = () => {
    // The languages close when the display state is "player". The state may have that value already, which would
    // close them at once.
    setDisplayState(DISPLAY_STATES.HUD);
    setOverlayVisibility(!overlayVisibility);
  };
  return (
    <View style={styles.progressContainer}>
      <BackButton
        nextFocusRight={nextFocusRight}
        nextFocusUp={nextFocusUp}
        ref={props.backButtonRef}
      />
      <View style={styles.progressBarContainer}>
        {!isLive && <Progress keepAlive={keepAlive} />}
      </View>
      {showSubtitleButton(props.languageData) && !props.disableCaptions && (
        <CaptionsButton
          nextFocusLeft={nextFocusLeft}
          nextFocusUp={nextFocusUp}
          onPress={openLanguages}
          ref={props.languageSelectorRef}
        />
      )}
    </View>
  );
}

/** The only part that is drawn again as the film plays. */
function Progress({ keepAlive }: Pick<ProgressBarProps, "keepAlive">) {
  const styles = useStyles(["progressBarFull", "progressBarFill", "time"]);
  const elapsed = usePlayerValue(elapsedText);
  const remaining = usePlayerValue(remainingText);
  const percentage = usePlayerValue(playedPercentage);
  const showsTimes = elapsed !== "" && remaining !== "";
  return (
    <>
      {showsTimes && <Text style={styles.time}>{elapsed}</Text>}
      <ClickableProgressBar getDuration={getDuration} keepAlive={keepAlive}>
        <View style={styles.progressBarFull}>
          <View style={[styles.progressBarFill, { width: `${percentage}%` }]} />
        </View>
      </ClickableProgressBar>
      {showsTimes && <Text style={styles.time}>{remaining}</Text>}
    </>
  );
}

const getDuration = () => playerManager.getInstanceController()?.getContentDuration();

type OwnButtonProps = Partial<Omit<ButtonProps, "ref">> & Pick<ButtonProps, "ref">;

export function BackButton(props: OwnButtonProps) {
  const navigator = useNavigation();
  const { setDisplayState } = useContext(DisplayStateContext.baseContext);
  const leave = () => {
    // A film in the modal is not on the navigator's stack, so it is closed through the player.
    if (navigator.videoModalState.visible) playerManager.close();
    else navigator.goBack();
    setDisplayState(DISPLAY_STATES.DEFAULT);
  };
  return (
    <Button
      icon="backIcon"
      id="player-controls-back"
      name="back"
      onPress={leave}
      size="small"
      {...props}
    />
  );
}

export const CaptionsButton = (props: OwnButtonProps) => (
  <Button
    icon="subtitleIcon"
    id="player-controls-subtitles"
    name="subtitle"
    size="small"
    {...props}
  />
);
