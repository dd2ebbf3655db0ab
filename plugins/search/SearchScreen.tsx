import type { LayoutScreen } from "@sunvale/config/formats";
import { platformSelect } from "@sunvale/host/platform";
import type { FocusNeighbours } from "@sunvale/rendering/model";
import { MobileSearchScreen } from "./mobile/MobileSearchScreen";
import { TvSearchScreen } from "./tv/TvSearchScreen";

export interface SearchScreenProps {
  screenData: LayoutScreen;
  focused?: boolean;
  parentFocus?: FocusNeighbours;
}

/** Finds entries by what the viewer types. */
export function SearchScreen(props: SearchScreenProps) {
  const Screen = platformSelect({
    ios: MobileSearchScreen,
    android: MobileSearchScreen,
    default: TvSearchScreen,
  });
  return Screen ? <Screen {...props} /> : null;
}
