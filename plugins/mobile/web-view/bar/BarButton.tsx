/*
 * Lays out one touchable button of the bar, at least 44 by 44, showing either a configured picture
 * or a drawn icon.
 */
import { asText } from "@sunvale/foundation/values/text";
import type { ComponentType } from "react";
import { StyleSheet } from "react-native";
import { Touchable } from "../../Touchable";
import { CustomIcon, type GlyphProps } from "./glyphs";
import { IconView } from "./IconView";

const sheet = StyleSheet.create({
  button: { width: 44, minHeight: 44, alignItems: "center", justifyContent: "center" },
  mirrored: { transform: [{ scaleX: -1 }] },
});

interface BarButtonProps {
  testID: string;
  /** The address of a picture to show in place of the icon. */
  asset: unknown;
  Icon: ComponentType<GlyphProps>;
  color: unknown;
  isMirrored?: boolean;
  onPress: () => void;
}

export const BarButton = ({ testID, asset, Icon, color, isMirrored, onPress }: BarButtonProps) => {
  // Without a text, or with an empty one, the drawn icon is shown. The colour and the mirroring
  // apply to that icon alone, so a picture looks the same in right-to-left layouts.
  const picture = asText(asset);
  return (
    <Touchable onPress={onPress} style={sheet.button} testID={testID}>
      {picture ? (
        <CustomIcon source={picture} />
      ) : (
        <IconView containerStyle={isMirrored && sheet.mirrored} fill={asText(color)} Icon={Icon} />
      )}
    </Touchable>
  );
};
