import { useContext } from "react";
import { PlayerStateContext } from "../../core/PlayerStateContext";
import { useHandleNativeRemoteEvents } from "./useHandleNativeRemoteEvents";

/** Leads through a film with a television's remote. */
export function PlayerControls() {
  const { playerId } = useContext(PlayerStateContext);
  useHandleNativeRemoteEvents(playerId);
  return null;
}
