import { useIsRTL } from "@sunvale/foundation/localization/rightToLeft";
import { type Ref, useImperativeHandle, useState } from "react";
import { Indicator, type IndicatorConfiguration } from "../shared/Indicator";

interface RailIndicatorProps {
  /** Takes the index of the entry that has got the focus: the rail itself is not drawn again for it. */
  ref: Ref<(index: number) => void>;
  itemsCount: number;
  configuration: IndicatorConfiguration;
}

export function RailIndicator({ ref, itemsCount, configuration }: RailIndicatorProps) {
  const isRTL = useIsRTL();
  const [focusedIndex, setFocusedIndex] = useState(0);
  useImperativeHandle(ref, () => setFocusedIndex, []);
  const last = Math.max(0, itemsCount - 1);
  const index = Math.min(focusedIndex, last);
  return (
    <Indicator
      activeIndex={isRTL ? last - index : index}
      configuration={configuration}
      itemsCount={itemsCount}
    />
  );
}
