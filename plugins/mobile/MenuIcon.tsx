import { ImageView } from "@sunvale/rendering/cells/elements/ImageView";
import { SvgView } from "@sunvale/rendering/views/SvgView";

/** A square picture of a menu's item; vector drawings come as files, too. */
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
