import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { useFeedLoader } from "@sunvale/foundation/pipes/useFeedLoader";
import { asText } from "@sunvale/foundation/values/text";
import { isTV } from "@sunvale/host/platform";
import { useLayoutEffect, useState, useSyncExternalStore } from "react";
import { usePlayerValue } from "../controls/usePlayerValue";
import type { Player } from "../core/instance/Player";
import type { PlayNextOverlayProps } from "../default-player/frame/PlayNextOverlay";
import { useConfiguration } from "./configuration";
import type { Countdown } from "./countdown";
import { MobilePlayNextOverlay } from "./mobile/MobilePlayNextOverlay";
import { getImage, getItem } from "./nextItem";
import { OverlayBoundary } from "./OverlayBoundary";
import { TVPlayNextOverlay } from "./tv/TVPlayNextOverlay";
import { useOverlayDuration } from "./useOverlayDuration";

const isPaused = (player: Player | null) => player?.isPaused() ?? false;

/** Offers the next film, and opens it when the countdown ends. */
export function PlayNextOverlay({ playableItem, ...props }: PlayNextOverlayProps) {
  const { playNextItemUrl } = useNavigation().videoModalState;
  // Kept from the first render, since the navigator drops the address once the next film is known.
  const [feedUrl] = useState(
    () => playNextItemUrl ?? asText(playableItem.extensions?.play_next_feed_url),
  );
  const item = getItem(useFeedLoader({ feedUrl }).data);
  // A paused film keeps its controls, the only way to play on, so the offer waits until it plays.
  const isPlaying = !usePlayerValue(isPaused);
  const [isOffered, setIsOffered] = useState(false);
  if (item && isPlaying && !isOffered) setIsOffered(true);
  return item && isOffered ? (
    <OverlayBoundary feedUrl={feedUrl} onClose={props.onClose}>
      <PlayNextOverlayContent {...props} item={item} />
    </OverlayBoundary>
  ) : null;
}

interface ContentProps extends Omit<PlayNextOverlayProps, "playableItem"> {
  item: FeedEntry;
}

function PlayNextOverlayContent({ item, onDismiss, playerIsDocked, ...props }: ContentProps) {
  const { setPlayNextItem } = useNavigation();
  const { configurationFields: configuration, localizations } = useConfiguration();
  const pick = () => onDismiss(item);
  // Hides the controls before the frame with the offer is painted.
  // biome-ignore lint/correctness/useExhaustiveDependencies: reported once for each next film
  useLayoutEffect(() => setPlayNextItem(item), [item]);
  const countdown = useOverlayDuration(pick);
  if (playerIsDocked) return null;

  const Overlay = isTV() ? TVPlayNextOverlay : MobilePlayNextOverlay;
  return (
    <Overlay
      {...props}
      configuration={configuration}
      countdownMessage={
        <CountdownMessage countdown={countdown} words={localizations.countdown_message} />
      }
      image={getImage(configuration.image_thumbnail_key)(item)}
      onDismiss={pick}
      summary={asText(item.summary)}
      title={asText(item.title)}
    />
  );
}

interface CountdownMessageProps {
  countdown: Countdown;
  words: string | null | undefined;
}

/** A component of its own, so that each second redraws only this text. */
function CountdownMessage({ countdown, words }: CountdownMessageProps) {
  const seconds = useSyncExternalStore(countdown.subscribe, countdown.getRemaining);
  return `${words ?? "Up next in"} ${seconds}`;
}
