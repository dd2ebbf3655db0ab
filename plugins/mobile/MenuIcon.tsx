import { ImageView } from "@sunvale/rendering/cells/elements/ImageView";
import { SvgView } from "@sunvale/rendering/views/SvgView";

/** The square icon of a menu item; it may be an SVG file. */
export const MenuIcon = ({ uri, size }: { uri: string; size: number }) =>
  uri.includes(".svg") ? (
    <SvgView height={size} uri={uri} width={size} />
  ) : (
    <ImageView
      fadeDuration={0}
      resizeMode="contain"
      source={{ uri }}
      style={{ width: size, height: size }}
    />
  );
