/*
 * Supplies the picture, badge and progress bar settings for the manifests of television cells,
 * with shared defaults.
 */
import { tvProgressBar } from "@sunvale/config/manifest/cellFields";
import { imageFields } from "../../../cells/fields";
import { WHITE } from "./looks";

/**
 * Ten names, each also with a "_focused" form. The map below turns "video_badge_focused" into
 * "content_badge_video_badge_focused", so a missing name here means that its older setting is no
 * longer found.
 */
const BADGES = [
  ...["static", "program", "feed", "link", "article", "channel", "video"].map(
    (type) => `${type}_badge`,
  ),
  ...[1, 2, 3].map((index) => `custom_badge_${index}`),
].flatMap((name) => [name, `${name}_focused`]);

/** Older keys, from before the badges had a prefix. */
export const BADGE_KEYS = Object.fromEntries(
  [...BADGES, ...[1, 2, 3].map((index) => `content_type_custom_badge_${index}`)].map((name) => [
    name,
    `content_badge_${name}`,
  ]),
);

const RATIOS = ["1x1", "2x3", "3x2", "3x4", "4x1", "4x3", "8x3", "16x5", "16x9"];

export const pictureFields = () =>
  imageFields({ ratios: RATIOS, placeholderColor: "rgba(30, 30, 30, 1)" });

/**
 * The bar is off by default and sits on the picture once enabled. textLabels lists the labels it
 * may be placed by, in lower case with spaces, such as "bottom text label 1".
 */
export const progressBar = (position: { useBottomOfCell?: boolean; textLabels: string[] }) =>
  tvProgressBar({
    enable: false,
    hideUnwatched: true,
    totalBarColor: "rgba(239, 239, 239, 0.25)",
    totalBarCornerRadius: 0,
    progressBarColor: WHITE,
    progressBarCornerRadius: 0,
    height: 8,
    marginTop: 0,
    marginRight: 0,
    marginBottom: 0,
    marginLeft: 0,
    position: { default: "on_top_of_image", ...position },
  });
