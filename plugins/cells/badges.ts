import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import type { CellDataBinding } from "@sunvale/rendering/cells/cellConfiguration";
import { getLockBadge } from "@sunvale/rendering/cells/cellUtils";
import { image } from "@sunvale/rendering/cells/specs";
import type { CellValues } from "./cellValues";
import { getPositionStyles, spacing } from "./placement";

const CUSTOM_BADGES = [1, 2, 3];

/** What a cell's keys have before and after a badge's name. */
interface BadgeKeys {
  prefix?: string;
  ending?: string;
}

/** Finds the badge of an entry's type: a custom one, the type's own, or the one that all entries get. */
export function createBadgeUrl(
  { value }: CellValues,
  { prefix = "", ending = "" }: BadgeKeys = {},
): (entry: FeedEntry) => unknown {
  const badge = (name: string) => value(`${prefix}${name}${ending}`);
  const custom = new Map(
    CUSTOM_BADGES.map((number) => [
      value(`${prefix}content_type_custom_badge_${number}`),
      badge(`custom_badge_${number}`),
    ]),
  );
  return ({ type }) =>
    custom.get(type?.value) || badge(`${type?.value}_badge`) || badge("static_badge");
}

interface BadgeOptions {
  isRTL?: boolean;
}

/** A picture on the image, at the place that its keys name. */
function badge(
  values: CellValues,
  prefix: string,
  isRTL: boolean | undefined,
  uri: Omit<CellDataBinding, "propName">,
  placeholderImage?: unknown,
) {
  const { value } = values;
  const size = { width: value(`${prefix}_width`), height: value(`${prefix}_height`) };
  return image(
    {
      ...size,
      position: "absolute",
      ...getPositionStyles(value(`${prefix}_position`), size, isRTL),
      ...spacing(values, "margin", prefix),
    },
    {
      data: [{ propName: "uri", ...uri }],
      props: { resizeMode: "cover", placeholderImage },
    },
  );
}

export function ContentBadge(
  values: CellValues,
  { isRTL, ...keys }: BadgeOptions & BadgeKeys = {},
) {
  const { value } = values;
  if (!value("content_badge_switch")) return null;
  const uri = { func: createBadgeUrl(values, keys) };
  return badge(values, "content_badge", isRTL, uri, value("image_placeholder") ?? undefined);
}

interface LockBadgeOptions extends BadgeOptions {
  /** Where to look for whether an entry is free, when the cell style leaves that empty. */
  dataKey?: string;
}

export function LockBadge(values: CellValues, { isRTL, dataKey }: LockBadgeOptions = {}) {
  const { value } = values;
  if (!value("lock_badge_switch")) return null;
  const args = value("lock_badge_data_key") || dataKey;
  return badge(values, "lock_badge", isRTL, { func: getLockBadge(value), args });
}
