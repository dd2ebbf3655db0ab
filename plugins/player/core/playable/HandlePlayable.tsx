import { useDimensions } from "@sunvale/foundation/device/dimensions";
import type { VideoModalMode } from "@sunvale/foundation/navigation/model";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { isAndroidTVPlatform } from "@sunvale/host/platform";
import { useEffect, useMemo, useState } from "react";
import { PlayerController, type PlayerControllerOptions } from "../controller/PlayerController";
import { BufferAnimation } from "./BufferAnimation";
import { useCasting } from "./casting";
import { choosePlayer } from "./choosePlayer";

interface HandlePlayableProps {
  item: FeedEntry;
  isModal: boolean;
  mode: VideoModalMode;
  /** The size in the video modal; elsewhere the film fills the screen. */
  modalWidth?: number;
  modalHeight?: number;
}

/** Delays a film on its own screen until the video modal is closed, so that two films never play together. */
function useIsAlone(isModal: boolean): boolean {
  const navigator = useNavigation(true);
  const [isAlone, setIsAlone] = useState(isModal || !navigator.videoModalState.visible);
  useEffect(() => {
    if (isModal) return;
    navigator.closeVideoModal();
    setIsAlone(true);
  }, [isModal, navigator]);
  return isAlone;
}

/** Plays an entry with the player for its type, or on the device that the app casts to. */
export function HandlePlayable(props: HandlePlayableProps) {
  const { item, isModal, mode, modalWidth = 0, modalHeight = 0 } = props;
  const { plugins, contentTypes, rivers, appData } = usePickFromState([
    "plugins",
    "contentTypes",
    "rivers",
    "appData",
  ]);
  const { layoutVersion } = appData;
  const chosen = useMemo(
    () => choosePlayer(item, { plugins, contentTypes, rivers, layoutVersion }),
    [item, plugins, contentTypes, rivers, layoutVersion],
  );
  const { plugin, CastHandler } = useCasting<PlayerControllerOptions & { plugin: unknown }>();
  const screen = useDimensions(isAndroidTVPlatform() ? "window" : "screen");
  const [width, height] = isModal ? [modalWidth, modalHeight] : [screen.width, screen.height];
  const style = useMemo(() => ({ width, height }), [width, height]);

  if (!useIsAlone(isModal)) return <BufferAnimation videoStyle={style} />;
  const handled = { ...chosen, item, isModal, mode, style };
  return CastHandler ? (
    <CastHandler {...handled} plugin={plugin} />
  ) : (
    <PlayerController {...handled} />
  );
}
