import type { NavItem } from "@sunvale/config/formats";
import { asText } from "@sunvale/foundation/values/text";
import { ImageElement } from "@sunvale/rendering/cells/elements/ImageElement";
import { View } from "react-native";
import { asNumber, sizeOr } from "./styleValues";

/** A picture beside the menu, such as the service's logo. */
export function NavBarIcon({ navItem: { assets, styles = {}, title } }: { navItem: NavItem }) {
  const uri = asText(assets?.icon);
  if (!uri) return null;
  const size = { width: sizeOr(300, styles?.width), height: sizeOr(60, styles?.height) };
  return (
    <View
      style={{
        ...size,
        marginTop: asNumber(styles?.margin_top),
        marginBottom: asNumber(styles?.margin_bottom),
        marginLeft: asNumber(styles?.margin_left),
        marginRight: asNumber(styles?.margin_right),
      }}
    >
      <ImageElement
        accessibilityLabel={title}
        fadeDuration={0}
        resizeMode="contain"
        style={size}
        uri={uri}
      />
    </View>
  );
}
