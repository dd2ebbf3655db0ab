import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { useEffect, useRef, useState } from "react";
import { useTotalDuration } from "./configuration";
import { type Countdown, createCountdown } from "./countdown";

/** Counts down for as long as the caller is drawn. Only those who subscribe to it are drawn for its seconds. */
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
