import qrcode from "qrcode-generator";
import { memo, useMemo } from "react";
import { Image, View } from "react-native";
import { scaled } from "./styles";

const SIZE = 300;

function drawCode(address: string): string {
  const code = qrcode(0, "M");
  code.addData(address);
  code.make();
  const cell = Math.max(1, Math.floor(SIZE / code.getModuleCount()));
  return code.createDataURL(cell, 0);
}

/** An address as a QR code for a phone's camera. */
export const QRCodeView = memo(function QRCodeView({ url }: { url: string }) {
  const uri = useMemo(() => drawCode(url), [url]);
  const size = scaled(SIZE);
  return (
    <View style={{ backgroundColor: "#fff", padding: 15 }} testID="qr-code">
      <Image source={{ uri }} style={{ width: size, height: size, resizeMode: "contain" }} />
    </View>
  );
});
