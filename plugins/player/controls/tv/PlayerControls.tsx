import type { FocusElement } from "@sunvale/rendering/model";
import { memo, useContext, useMemo, useRef, useState } from "react";
import { View } from "react-native";
import type { Player } from "../../core/instance/Player";
import { PlayerStateContext } from "../../core/PlayerStateContext";
import { useLanguageData } from "../../core/useLanguageData";
import type { TransportControlsProps } from "../../default-player/controlsPort";
import { usePlayerValue } from "../usePlayerValue";
import { AndroidClippingHack } from "./AndroidClippingHack";
import { LanguageOverlay } from "./LanguageOverlay";
import { lookupIn } from "./lookup";
import { AdsTransportControls, LiveTransportControls, VodTransportControls } from "./rows";
import { parsedStyles, StylesContext } from "./transportStyles";
import { useHandleNativeRemoteEvents } from "./useHandleNativeRemoteEvents";
import { VisibilityHandler } from "./VisibilityHandler";

const ROWS = {
  advert: AdsTransportControls,
  live: LiveTransportControls,
  film: VodTransportControls,
};

function whatPlays(player: Player | null): keyof typeof ROWS {
  if (player?.isAd()) return "advert";
  return player?.isLive() ? "live" : "film";
}

function TransportControls({ playerContent, configuration }: TransportControlsProps) {
  const { playerId } = useContext(PlayerStateContext);
  useHandleNativeRemoteEvents(playerId);
  const [overlayVisibility, setOverlayVisibility] = useState(false);
  const languageData = useLanguageData();
  const styles = useMemo(() => parsedStyles(lookupIn(configuration)), [configuration]);
  const visibilityHandler = useRef<FocusElement>(null);
  const Row = ROWS[usePlayerValue(whatPlays)];
  return (
    <StylesContext value={styles}>
      <VisibilityHandler ref={visibilityHandler}>
        {(visible, keepAlive) => (
          <View style={styles.container}>
            {!visible && <AndroidClippingHack />}
            {visible && !overlayVisibility && (
              <Row
                content={playerContent}
                disableCaptions={configuration.disable_captions}
                keepAlive={keepAlive}
                languageData={languageData}
                overlayVisibility={overlayVisibility}
                setOverlayVisibility={setOverlayVisibility}
                visibilityHandlerRef={visibilityHandler}
              />
            )}
            {overlayVisibility && languageData && (
              <LanguageOverlay
                keepAlive={keepAlive}
                languageData={languageData}
                setOverlayVisibility={setOverlayVisibility}
              />
            )}
          </View>
        )}
      </VisibilityHandler>
    </StylesContext>
  );
}

/** The controls of a film for a television's remote. They are drawn again only for another entry or configuration. */
export const PlayerControls = memo(
  TransportControls,
  (before, now) =>
    before.playerContent === now.playerContent && before.configuration === now.configuration,
);
