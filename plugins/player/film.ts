/** What a film needs from its first hook to its first picture. As one file, none of it waits for another. */
export { playerHook } from "../continue-watching/playerHook";
export { installControls } from "./controls/install";
export { PlayerController } from "./core/controller/PlayerController";
export { VideoModal } from "./core/modal/VideoModal";
export { DefaultPlayer } from "./default-player/DefaultPlayer";
export { FilmAsLeft } from "./FilmAsLeft";
export { VideoPreloadScreen } from "./hooks/video-preload/VideoPreloadScreen";
