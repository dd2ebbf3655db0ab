import { View } from "react-native";
import type { SvgViewProps } from "./svgViewProps";

const BLACK = "#000";

const toAddress = (markup: string) => `data:image/svg+xml,${encodeURIComponent(markup)}`;

/** A page draws it as a picture. If it has a colour, the picture is a mask over a coloured area. */
export function SvgView({ markup, uri, width, height, fill, opacity, style }: SvgViewProps) {
  const address = markup === undefined ? uri : toAddress(markup);
  const size = { width, height, opacity, flexShrink: 0 };
  if (!address) return <View style={[size, style]} />;
  const isStencil = fill !== undefined && fill !== BLACK;
  const mask = `url("${address.replaceAll('"', "%22")}") center / contain no-repeat`;
  return (
    <View style={[size, style]}>
      {isStencil ? (
        <div style={{ width, height, backgroundColor: fill, mask, WebkitMask: mask }} />
      ) : (
        <img alt="" height={height} src={address} style={{ objectFit: "contain" }} width={width} />
      )}
    </View>
  );
}
