import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { useEffect, useRef, useState } from "react";
import { useTotalDuration } from "./configuration";
import { type Countdown, createCountdown } from "./countdown";

/** Runs the countdown while the caller is mounted. Only components that subscribe to it are drawn each second. */
export function useOverlayDuration(onEnd: () => void): Countdown {
  const total = useTotalDuration();
  const surroundings = { navigator: useNavigation(), onEnd };
  const latest = useRef(surroundings);
  latest.current = surroundings;
  const [countdown] = useState(() =>
    createCountdown({
      total,
      publish: (percents) => latest.current.navigator.setPlayNextPercentsOfComplete(percents),
      end() {
        const { navigator, onEnd } = latest.current;
        navigator.resetPlayNextItem();
        navigator.resetPlayNextPercentsOfComplete();
        onEnd();
      },
    }),
  );
  useEffect(countdown.start, []);
  return countdown;
}
