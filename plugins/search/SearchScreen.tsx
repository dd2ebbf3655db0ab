import { platformSelect } from "@sunvale/host/platform";
import { MobileSearchScreen } from "./mobile/MobileSearchScreen";
import type { SearchScreenProps } from "./model";
import { TvSearchScreen } from "./tv/TvSearchScreen";

export function SearchScreen(props: SearchScreenProps) {
  const Screen = platformSelect({
    ios: MobileSearchScreen,
    android: MobileSearchScreen,
    default: TvSearchScreen,
  });
  return Screen ? <Screen {...props} /> : null;
}
