import { asText } from "@sunvale/foundation/values/text";
import { getPlatform } from "@sunvale/host/platform";
import { ScreenLayoutContext } from "@sunvale/rendering/screens/screenLayoutContext";
import { FadingView } from "@sunvale/rendering/views/FadingView";
import { GradientView } from "@sunvale/rendering/views/GradientView";
import { type ReactNode, useContext } from "react";
import { ImageBackground, View, type ViewStyle } from "react-native";
import { useMenuStyles } from "./menuContext";
import { asNumber } from "./styleValues";

const FADE = 200;

/** On Apple TV the items are centred in a box of this height, even if the menu's area is lower. */
const HEIGHT = 230;

/** On Apple TV the menu's box is not positioned absolutely: a negative margin moves it up over the band. */
const isInFlow = () => getPlatform() === "tvos";

/** If it may be hidden, only screens whose content starts below the menu have it. */
function GradientBand() {
  const styles = useMenuStyles();
  const { hasAnchorOffset } = useContext(ScreenLayoutContext);
  const colour = (name: string) =>
    asText(styles[`top_menu_gradient_${name}_color`]) ?? "transparent";
  return (
    <FadingView
      duration={FADE}
      opacity={styles.top_menu_gradient_hide && !hasAnchorOffset ? 0 : 1}
      style={{
        position: isInFlow() ? "relative" : "absolute",
        left: 0,
        top: asNumber(styles.top_menu_gradient_margin_top),
        width: asNumber(styles.top_menu_gradient_width),
        height: asNumber(styles.top_menu_gradient_height),
      }}
    >
      <GradientView
        stops={[
          { color: colour("top"), position: 0 },
          {
            color: colour("middle"),
            position: asNumber(styles.top_menu_gradient_middle_position) ?? 0.5,
          },
          { color: colour("bottom"), position: 1 },
        ]}
        style={{ flex: 1 }}
      />
    </FadingView>
  );
}

/** The menu's box, with the gradient band behind it. */
export function Background({ testID, children }: { testID?: string; children?: ReactNode }) {
  const styles = useMenuStyles();
  const size = (name: string) => asNumber(styles[`top_menu_${name}`]);
  const hasBand = Boolean(styles.top_menu_gradient_enabled);
  const place: ViewStyle = isInFlow()
    ? {
        flex: 1,
        minHeight: HEIGHT,
        alignItems: "center",
        marginTop: hasBand ? -(size("gradient_height") ?? 0) : 0,
      }
    : { position: "absolute" };
  const box: ViewStyle = {
    ...place,
    flexDirection: "row",
    width: size("width"),
    top: size("y_position"),
    left: size("x_position"),
    paddingTop: size("padding_top"),
    paddingLeft: size("padding_left"),
    paddingRight: size("padding_right"),
    paddingBottom: size("padding_bottom"),
  };
  const image = asText(styles.top_menu_background_image);
  const backgroundColor = asText(styles.top_menu_background_color);
  return (
    <>
      {hasBand && <GradientBand />}
      {image ? (
        <ImageBackground source={{ uri: image }} style={box} testID={testID}>
          {children}
        </ImageBackground>
      ) : (
        <View style={[box, { backgroundColor }]} testID={testID}>
          {children}
        </View>
      )}
    </>
  );
}
