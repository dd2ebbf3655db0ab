import { Slider, type SliderProps } from "@miblanchard/react-native-slider";
import { usePrevious } from "@sunvale/foundation/hooks/renders";
import { ClickArea } from "@sunvale/rendering/views/ClickArea";
import { memo, useEffect, useState } from "react";
import { readTextStyle } from "../../../../shared/textStyle";
import type { ControlsPlayerState, LayoutProps } from "../model";
import { usePlayerState } from "../playerState";
import { SliderLayout } from "./SliderLayout";
import { useProgressState } from "./useProgressState";

/** Milliseconds. Shorter than the time after which unused controls are hidden, to keep them while the viewer drags. */
const SLIDING_INTERVAL = 4000;

const whole = (state: ControlsPlayerState) => state;

type ProgressBarProps = Pick<
  LayoutProps,
  "value" | "visible" | "keepAlive" | "layoutState" | "onPlayerSeek" | "playerState"
>;

/** Shows the film's position, and lets the viewer drag it. The film jumps when they let go. */
export const ProgressBar = memo(function ProgressBar(props: ProgressBarProps) {
  const { value, visible, keepAlive, layoutState, onPlayerSeek } = props;
  const { docked, inline } = layoutState;
  // The bar below an inline film stays visible when the controls are hidden.
  const isSeen = visible || inline;
  const playerState = usePlayerState(props.playerState, whole, isSeen);
  const [remainingTimeDisplay, setRemainingTimeDisplay] = useState(false);
  const [isSliding, setIsSliding] = useState(false);
  const [progress, update] = useProgressState({ playerState, remainingTimeDisplay, isSliding });
  const previousTime = usePrevious(progress.currentTime);

  useEffect(() => {
    if (!isSliding) return;
    const timer = setInterval(keepAlive, SLIDING_INTERVAL);
    return () => clearInterval(timer);
  }, [isSliding, keepAlive]);

  const length = playerState.isLive ? playerState.seekableDuration : playerState.duration;
  const thumb = isSliding ? 24 : 16;
  const { value: position, ...range } = progress.sliderValues;
  const slider: SliderProps = {
    ...range,
    // The slider returns from a dragged position only for a new array.
    value: [position],
    animationType: "timing",
    animateTransitions: previousTime !== undefined && previousTime !== 0,
    step: 0,
    thumbStyle: {
      width: thumb,
      height: thumb,
      borderRadius: thumb / 2,
      opacity: visible && !docked ? 1 : 0,
    },
    thumbTouchSize: { width: 60, height: 60 },
    // A touch while the bar is hidden only shows the controls.
    onSlidingStart() {
      keepAlive();
      update(null);
      setIsSliding(isSeen);
    },
    onValueChange([time = 0]) {
      if (isSliding && visible) update(time);
    },
    onSlidingComplete([time = 0]) {
      keepAlive();
      setIsSliding(false);
      const isSought = isSliding && visible && Boolean(length);
      update(isSought ? time : null);
      if (isSought) onPlayerSeek(Math.abs(time));
    },
  };
  return (
    <SliderLayout
      keepAlive={keepAlive}
      layoutState={layoutState}
      onTimePress={() => {
        keepAlive();
        if (visible) setRemainingTimeDisplay(!remainingTimeDisplay);
      }}
      renderSlider={(own) => (
        // Keeps touches of the bar from the picture, where they would hide the controls.
        <ClickArea onClick={keepAlive}>
          <Slider {...slider} {...own} />
        </ClickArea>
      )}
      time={progress.time}
      timeStyle={readTextStyle("controls", "scrub", value)}
      value={value}
      visible={visible}
    />
  );
});
