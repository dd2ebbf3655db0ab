/*
 * Builds the image elements of cells. `EntryPicture` finds its address for each entry when the
 * tree is inflated, while `OverlayPicture` has a fixed address and is left out when that is empty.
 */
import { asText } from "@sunvale/foundation/values/text";
import type { StyleRecord } from "@sunvale/rendering/cells/cellConfiguration";
import { getAspectRatio } from "@sunvale/rendering/cells/cellUtils";
import { image } from "@sunvale/rendering/cells/specs";
import type { CellValues } from "./cellValues";

type Props = Record<string, unknown>;

export const readAspectRatio = ({ value }: CellValues) =>
  getAspectRatio(asText(value("image_aspect_ratio")), asText(value("image_aspect_ratio_custom")));

/**
 * The placeholder colour follows `style` and so wins over a background given there. `props` come
 * last, which lets a caller replace `resizeMode` or the placeholder image.
 */
export const EntryPicture = ({ value }: CellValues, style: StyleRecord, props?: Props) =>
  image(
    { ...style, backgroundColor: value("image_placeholder_color") },
    {
      data: [{ propName: "uri", func: "image_src_from_media_item", args: [value("image_key")] }],
      props: { resizeMode: "cover", placeholderImage: value("image_placeholder_image"), ...props },
    },
  );

/** The one picture that lies over every entry's. */
export const OverlayPicture = (uri: unknown, style: StyleRecord, props?: Props) =>
  uri
    ? image(
        { position: "absolute", top: 0, left: 0, ...style },
        { props: { resizeMode: "cover", source: { uri }, ...props } },
      )
    : null;
