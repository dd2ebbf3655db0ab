import { getLockBadge } from "@sunvale/rendering/cells/cellUtils";
import { image, view } from "@sunvale/rendering/cells/specs";
import type { CellValues } from "./cellValues";
import { getPositionStyles, spacing } from "./placement";

const CUSTOM_BADGES = [1, 2, 3];

/** What a cell's keys have before and after a badge's name. */
interface BadgeKeys {
  prefix?: string;
  ending?: string;
}

/** The badge of an entry's type: a custom one, the type's own, or the one that all entries get. */
export function getBadgeUrl(
  { value }: CellValues,
  type: string | undefined,
  { prefix = "", ending = "" }: BadgeKeys = {},
) {
  const badge = (name: string) => value(`${prefix}${name}${ending}`);
  const custom = new Map(
    CUSTOM_BADGES.map((number) => [
      value(`${prefix}content_type_custom_badge_${number}`),
      badge(`custom_badge_${number}`),
    ]),
  );
  return custom.get(type) || badge(`${type}_badge`) || badge("static_badge");
}

interface BadgeOptions {
  isRTL?: boolean;
  /** Some cells let the badge's box grow. */
  grows?: boolean;
}

function badgeFrame(values: CellValues, prefix: string, { isRTL, grows }: BadgeOptions) {
  const { value } = values;
  const size = { width: value(`${prefix}_width`), height: value(`${prefix}_height`) };
  const style = {
    ...(grows && { flex: 1 }),
    position: "absolute",
    ...getPositionStyles(value(`${prefix}_position`), size, isRTL),
    ...spacing(values, "margin", prefix),
    backgroundColor: "transparent",
  };
  return { size, style };
}

export function ContentBadge(values: CellValues, options: BadgeOptions & BadgeKeys = {}) {
  if (!values.value("content_badge_switch")) return null;
  const { size, style } = badgeFrame(values, "content_badge", options);
  return view(
    style,
    image(size, {
      data: [{ propName: "uri", func: (entry) => getBadgeUrl(values, entry.type?.value, options) }],
      props: {
        resizeMode: "cover",
        placeholderImage: values.value("image_placeholder") ?? undefined,
      },
    }),
  );
}

export function LockBadge(values: CellValues, options: BadgeOptions = {}) {
  const { value } = values;
  if (!value("lock_badge_switch")) return null;
  const { size, style } = badgeFrame(values, "lock_badge", options);
  return view(
    style,
    image(size, {
      data: [{ propName: "uri", func: getLockBadge(value), args: value("lock_badge_data_key") }],
      props: { resizeMode: "cover" },
    }),
  );
}
