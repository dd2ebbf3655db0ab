import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { useLatest } from "@sunvale/host/useLatest";
import { useEffect, useState } from "react";
import { useTotalDuration } from "./configuration";
import { type Countdown, createCountdown } from "./countdown";

/** Runs the countdown while the caller is mounted. Only components that subscribe to it are drawn each second. */
export function useOverlayDuration(onEnd: () => void): Countdown {
  const total = useTotalDuration();
  const latest = useLatest({ navigator: useNavigation(), onEnd });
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
