/*
 * Draws the row of controls that lies over a film on a television, in three kinds: on demand, live
 * and during ads. The first two choose their buttons and share FilmControls, which adds the
 * progress bar and the language selector; the ads row is put together separately, with a back
 * button in place of the bar. ControlsWrapper gives all three their panel and shading. A row takes
 * the focus when it is mounted and passes it to visibilityHandlerRef when it is unmounted, so
 * mounting and unmounting is what moves the focus.
 */
import { entryType } from "@sunvale/foundation/navigation/itemTypes";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { isWeb } from "@sunvale/host/platform";
import { focusManager } from "@sunvale/rendering/focus/focusManager";
import type { FocusElement } from "@sunvale/rendering/model";
import { GradientView } from "@sunvale/rendering/views/GradientView";
import { memo, type ReactNode, type RefObject, useEffect, useLayoutEffect, useRef } from "react";
import { Text, View } from "react-native";
import type { Player } from "../../core/instance/Player";
import type { TracksState } from "../../core/model";
import { usePlayerValue } from "../usePlayerValue";
import { Controls, type TransportButtonSpec } from "./Controls";
import { BackButton, ProgressBar } from "./ProgressBar";
import { useStyles } from "./transportStyles";

export interface TransportRowProps {
  content: FeedEntry;
  overlayVisibility: boolean;
  setOverlayVisibility: (isOpen: boolean) => void;
  languageData: TracksState | null;
  /** The element that has the focus while no row is drawn. */
  visibilityHandlerRef: RefObject<FocusElement | null>;
  keepAlive: () => void;
  disableCaptions: unknown;
}

const REWIND: TransportButtonSpec = {
  id: "rewind",
  name: "rewind",
  icon: "rwdIcon",
  size: "small",
};
const FORWARD: TransportButtonSpec = {
  id: "forward",
  name: "forward",
  icon: "fwdIcon",
  size: "small",
};

/**
 * Without a player this is false, so the button then offers to play. It stands outside the
 * components and yields a plain boolean, so a row is redrawn when the answer flips and not on
 * every tick of the time.
 */
const isPlaying = (player: Player | null) => player !== null && !player.isPaused();

export const useIsVideoPlaying = () => usePlayerValue(isPlaying);

/**
 * The id stays the same in both states, while the icon follows the film. On the web the name is
 * fixed too; elsewhere it is "pause" while the film plays and "play" otherwise.
 */
function usePlayButton(): TransportButtonSpec {
  const playing = useIsVideoPlaying();
  const name = playing ? "pause" : "play";
  return {
    id: "togglePlayPause",
    name: isWeb() ? "togglePlayPause" : name,
    icon: `${name}Icon`,
    size: "big",
    preferredFocus: true,
  };
}

/**
 * Because of memo, a row is redrawn only when its props change or the play state read by its hook
 * does. An entry without a type counts as no video, which leaves out the title and summary.
 */
export const VodTransportControls = memo((props: TransportRowProps) => {
  const play = usePlayButton();
  return (
    <FilmControls
      {...props}
      buttons={[REWIND, play, FORWARD]}
      isVideoContent={props.content.content?.type?.includes("video") ?? false}
      testID="vod-transport-controls"
    />
  );
});

/**
 * The hook is called inside the JSX, but on every render and under no condition, so the order of
 * hooks stays stable.
 */
export const LiveTransportControls = memo((props: TransportRowProps) => (
  <FilmControls
    {...props}
    buttons={[usePlayButton()]}
    isLive
    isVideoContent={entryType(props.content) === "video"}
    testID="live-transport-controls"
  />
));

/**
 * An ad offers no rewind, forward, progress or languages. Two elements can take the focus, and
 * they point at each other: down or left leads from the play button to the back button, and up or
 * right leads back.
 */
export const AdsTransportControls = memo((props: TransportRowProps) => {
  const { content, keepAlive, visibilityHandlerRef } = props;
  const { progressContainer } = useStyles("progressContainer");
  const controls = useRef<FocusElement>(null);
  const back = useRef<FocusElement>(null);
  const play = usePlayButton();
  useHandleControlsFocus(controls, visibilityHandlerRef);
  return (
    <ControlsWrapper
      isVideoContent={entryType(content) === "video"}
      testID="ads-transport-controls"
    >
      <Controls
        buttons={[play]}
        keepAlive={keepAlive}
        nextFocusDown={back}
        nextFocusLeft={back}
        ref={controls}
      />
      <View style={progressContainer}>
        <BackButton nextFocusRight={controls} nextFocusUp={controls} ref={back} />
      </View>
    </ControlsWrapper>
  );
});

interface FilmControlsProps extends TransportRowProps {
  testID: string;
  isVideoContent: boolean;
  isLive?: boolean;
  buttons: readonly TransportButtonSpec[];
}

/**
 * The refs are created here because Controls and ProgressBar are siblings that must name each
 * other's elements as focus targets: ProgressBar receives the back and captions refs that Controls
 * points to. What remains in progress, such as languageData and isLive, goes to ProgressBar
 * unchanged; visibilityHandlerRef is taken out first, as only the focus hook needs it.
 */
function FilmControls({ testID, isVideoContent, buttons, ...props }: FilmControlsProps) {
  const { content, keepAlive, visibilityHandlerRef, ...progress } = props;
  const controls = useRef<FocusElement>(null);
  const back = useRef<FocusElement>(null);
  const captions = useRef<FocusElement>(null);
  useHandleControlsFocus(controls, visibilityHandlerRef);
  return (
    <ControlsWrapper isVideoContent={isVideoContent} testID={testID}>
      {isVideoContent && <TransportInfo content={content} />}
      <Controls
        buttons={buttons}
        keepAlive={keepAlive}
        nextFocusDown={back}
        nextFocusLeft={back}
        nextFocusRight={captions}
        ref={controls}
      />
      <ProgressBar
        {...progress}
        backButtonRef={back}
        keepAlive={keepAlive}
        languageSelectorRef={captions}
        nextFocusLeft={controls}
        nextFocusRight={controls}
        nextFocusUp={controls}
      />
    </ControlsWrapper>
  );
}

/** Gives the focus to a row when it appears, and to the element around it when it goes. */
function useHandleControlsFocus(
  controls: RefObject<FocusElement | null>,
  visibilityHandler: RefObject<FocusElement | null>,
): void {
  // Refs keep their identity between renders, so the cleanup runs when the row goes and not on
  // each redraw. Otherwise a change from play to pause would throw the focus out of the row and
  // back.
  useLayoutEffect(() => {
    focusManager.setFocus(controls);
    return () => focusManager.setFocus(visibilityHandler);
  }, [controls, visibilityHandler]);
  // A screen that opens together with the film takes the focus after this row's layout effect.
  useEffect(() => focusManager.setFocus(controls), [controls]);
}

/** Keeps the controls legible on a bright picture. */
const SHADE = [
  { color: "rgba(0, 0, 0, 0)", position: 0 },
  { color: "rgba(0, 0, 0, 0.7)", position: 1 },
];
/**
 * Covers the lower half of a 1920 by 1080 screen, from clear at one end to 70 percent black at the
 * other.
 */
const shade = { position: "absolute", bottom: 0, left: 0, width: 1920, height: 540 } as const;

interface ControlsWrapperProps {
  isVideoContent: boolean;
  testID: string;
  children: ReactNode;
}

/**
 * The gradient comes before the children, so that they are painted on top of it. Audio entries get
 * a panel with a background colour of their own.
 */
function ControlsWrapper({ isVideoContent, testID, children }: ControlsWrapperProps) {
  const { transportInfo, transportInfoAudio } = useStyles(["transportInfo", "transportInfoAudio"]);
  return (
    <View style={isVideoContent ? transportInfo : transportInfoAudio} testID={testID}>
      <GradientView stops={SHADE} style={shade} />
      {children}
    </View>
  );
}

function TransportInfo({ content: { title, summary } }: Pick<TransportRowProps, "content">) {
  const styles = useStyles();
  return (
    <View style={styles.transportContainer}>
      <View style={styles.transportTitleContainer}>
        <Text numberOfLines={1} style={styles.transportTitle}>
          {title}
        </Text>
      </View>
      <View style={styles.transportSummaryContainer}>
        <Text numberOfLines={1} style={styles.transportSummary}>
          {summary}
        </Text>
      </View>
    </View>
  );
}
