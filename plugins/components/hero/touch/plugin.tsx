import type { UIComponentProps } from "@sunvale/rendering/model";
import { OrvoUIComponent } from "@sunvale/rendering/screens/OrvoUIComponent";
import { memo } from "react";
import { View } from "react-native";
import { useComponentConfiguration } from "../../shared/componentConfiguration";
import { TouchCell } from "../../shared/touch/TouchCell";
import { useReportDrawn } from "../../shared/touch/useReportDrawn";
import { getManifest } from "../manifest";

const TouchHero = memo(function TouchHero(props: UIComponentProps) {
  const { component, orvoPipesData, CellRenderer, onLoadFinished } = props;
  const { box } = useComponentConfiguration(component, getManifest);
  useReportDrawn(onLoadFinished);
  const entry = orvoPipesData?.data?.entry?.[0];
  if (!entry || !CellRenderer) return null;
  return (
    <View style={box}>
      <TouchCell
        CellRenderer={CellRenderer}
        component={component}
        entry={entry}
        index={0}
        orvoPipesData={orvoPipesData}
      />
    </View>
  );
});

/** The feed's first entry alone, drawn large, on phones and tablets. */
export const Hero = OrvoUIComponent(TouchHero);
