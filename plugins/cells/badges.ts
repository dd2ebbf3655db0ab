import { getLockBadge } from "@sunvale/rendering/cells/cellUtils";
import { image, view } from "@sunvale/rendering/cells/specs";
import type { CellState } from "@sunvale/rendering/model";
import type { CellValues } from "./cellValues";
import { getPositionStyles, spacing } from "./placement";

const CUSTOM_BADGES = [1, 2, 3];

/** The badge of an entry's type: a custom one, the type's own, or the one that all entries get. */
export function getBadgeUrl({ value }: CellValues, type: string | undefined, isFocused: boolean) {
  const ending = isFocused ? "_focused" : "";
  const custom = new Map(
    CUSTOM_BADGES.map((number) => [
      value(`content_badge_content_type_custom_badge_${number}`),
      value(`content_badge_custom_badge_${number}${ending}`),
    ]),
  );
  return (
    custom.get(type) ||
    value(`content_badge_${type}_badge${ending}`) ||
    value(`content_badge_static_badge${ending}`)
  );
}

interface BadgeOptions {
  isRTL?: boolean;
  /** Cells 1 and 3 let the badge's box grow. */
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

export function ContentBadge(values: CellValues, state: CellState, options: BadgeOptions = {}) {
  if (!values.value("content_badge_switch")) return null;
  const { size, style } = badgeFrame(values, "content_badge", options);
  const isFocused = state === "focused";
  return view(
    style,
    image(size, {
      data: [
        { propName: "uri", func: (entry) => getBadgeUrl(values, entry.type?.value, isFocused) },
      ],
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
