import { shownScreen } from "@sunvale/foundation/navigation/shownScreen";
import { platformSelect } from "@sunvale/host/platform";
import { useMemo } from "react";
import { MobileSearchScreen } from "./mobile/MobileSearchScreen";
import type { SearchScreenProps } from "./model";
import { TvSearchScreen } from "./tv/TvSearchScreen";

export function SearchScreen(props: SearchScreenProps) {
  const Screen = platformSelect({
    ios: MobileSearchScreen,
    android: MobileSearchScreen,
    default: TvSearchScreen,
  });
  const { screenData } = props;
  const screen = useMemo(() => ({ ...screenData, ...shownScreen(screenData) }), [screenData]);
  return Screen ? <Screen {...props} screenData={screen} /> : null;
}
