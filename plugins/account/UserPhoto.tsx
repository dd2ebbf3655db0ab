import type { ConfigurationValues } from "@sunvale/config/formats";
import { isTV } from "@sunvale/host/platform";
import { Image, type ImageStyle, StyleSheet, View } from "react-native";
import { sizeFromObject } from "./styles";

const sheet = StyleSheet.create({
  centre: { alignItems: "center", justifyContent: "center" },
  television: { width: 150, height: 150, margin: 35 },
  phone: { width: 55, height: 55, marginTop: 31 },
});

interface UserPhotoProps {
  styles: ConfigurationValues;
  /** The picture's address; without one nothing is drawn. */
  imageSrc: string | undefined;
  containerStyle?: ImageStyle;
}

export function UserPhoto({ styles, imageSrc, containerStyle }: UserPhotoProps) {
  if (!imageSrc) return null;
  const marginBottom = sizeFromObject({ key: "user_image_bottom_margin", obj: styles });
  const size = isTV() ? sheet.television : sheet.phone;
  return (
    <View style={sheet.centre}>
      <Image source={{ uri: imageSrc }} style={{ ...size, ...containerStyle, marginBottom }} />
    </View>
  );
}
