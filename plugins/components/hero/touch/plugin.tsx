import type { UIComponentProps } from "@sunvale/rendering/model";
import { OrvoUIComponent } from "@sunvale/rendering/screens/OrvoUIComponent";
import { memo } from "react";
import { View } from "react-native";
import { useComponentConfiguration } from "../../shared/componentConfiguration";
import { PressableCell, useOpen } from "../../shared/touch/TouchCell";
import { useReportDrawn } from "../../shared/touch/useReportDrawn";
import { getManifest } from "../manifest";

const TouchHero = memo(function TouchHero(props: UIComponentProps) {
  const { component, orvoPipesData, CellRenderer, onLoadFinished } = props;
  const { box } = useComponentConfiguration(component, getManifest);
  const open = useOpen({ component, orvoPipesData });
  useReportDrawn(onLoadFinished);
  const entry = orvoPipesData?.data?.entry?.[0];
  if (!entry || !CellRenderer) return null;
  return (
    <View style={box}>
      <PressableCell CellRenderer={CellRenderer} entry={entry} index={0} open={open} />
    </View>
  );
});

/** The feed's first entry alone, drawn large, on phones and tablets. */
export const Hero = OrvoUIComponent(TouchHero);
