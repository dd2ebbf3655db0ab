import { requireNativeComponent, UIManager } from "react-native";
import { AIRPLAY_VIEW, type AirPlayViewProps } from "./contract";

/** Undefined where the host does not offer the view. Looked up once, when the app starts. */
export const AirPlayView = UIManager.hasViewManagerConfig(AIRPLAY_VIEW)
  ? requireNativeComponent<AirPlayViewProps>(AIRPLAY_VIEW)
  : undefined;
