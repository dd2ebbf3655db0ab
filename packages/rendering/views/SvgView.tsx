import { SvgUri, SvgXml } from "react-native-svg";
import type { SvgViewProps } from "./svgViewProps";

/** A vector drawing, from its markup or from an address. */
export const SvgView = ({ markup, uri, ...props }: SvgViewProps) =>
  markup === undefined ? (
    <SvgUri uri={uri ?? null} {...props} />
  ) : (
    <SvgXml xml={markup} {...props} />
  );
