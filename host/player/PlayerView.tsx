import { requireNativeComponent } from "react-native";
import { PLAYER_VIEW, type PlayerViewProps } from "./contract";

/** The toolkit gives the registered name itself, so it can be compared with `PLAYER_VIEW`. */
export const PlayerView = requireNativeComponent<PlayerViewProps>(PLAYER_VIEW);
