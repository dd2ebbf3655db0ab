import { ifEmptyUseFallback } from "@sunvale/config/values/transforms";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { View } from "react-native";
import { MenuLabel } from "./MenuLabel";
import { useMenuStyles } from "./menuContext";
import { getPropInPath, pickStyles } from "./menuRules";
import { asAlignment, asNumber } from "./styleValues";

/** The value at the configured path may be a record, which is no title. */
const asTitle = (value: unknown) =>
  typeof value === "string" || typeof value === "number" ? value : undefined;

/** The title of the screen, shown in place of the menu on deeper screens. */
export function ScreenNavHeader() {
  const styles = useMenuStyles();
  const { screenData, screenTitle, screenSummary } = useNavigation();

  const line = (name: "top" | "bottom", fallback: string | null) => {
    const prefix = `screen_info_${name}_label`;
    const key = styles[`${prefix}_data_key`];
    const path = String((key === "custom" ? styles[`${prefix}_custom_data_key`] : key) ?? "");
    const title = ifEmptyUseFallback(asTitle(getPropInPath(screenData, path)), fallback);
    return <MenuLabel styles={pickStyles(styles, prefix)} title={title} />;
  };
  const margin = (side: string) => asNumber(styles[`secondary_level_margin_${side}`]);
  return (
    <View
      style={{
        flex: 1,
        justifyContent: "center",
        alignItems: asAlignment(styles.screen_info_alignment),
        marginTop: margin("top"),
        marginBottom: margin("bottom"),
        marginLeft: margin("left"),
        marginRight: margin("right"),
      }}
    >
      {line("top", screenTitle)}
      {line("bottom", screenSummary)}
    </View>
  );
}
