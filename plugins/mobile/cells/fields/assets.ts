/*
 * Builds the groups of asset settings that the mobile cells put in their manifests: badges, lock,
 * button, picture and progress bar. Each function returns new groups from shared pieces, and the
 * cells pass in only what differs, such as sizes, positions or keys. Most fields depend on the
 * switch of their group through a path like assets/action_switch, which must keep naming that
 * group's toggle.
 */
import { mobileProgressBar } from "@sunvale/config/manifest/cellFields";
import type { ManifestFieldGroup } from "@sunvale/config/manifest/fieldTypes";
import { field, toggle } from "@sunvale/config/manifest/makeFields";
import { toLabel, upperFirst } from "@sunvale/config/manifest/naming";
import {
  imageFields,
  LOCK_BADGE,
  openGroup,
  POSITIONS,
  placeFields,
  plainGroup,
  shownWhileOn,
  whileOn,
} from "../../../cells/fields";
import { MOBILE_LIGHT_FULL, MOBILE_LIGHT_HOLLOW } from "../../../favourites/icons";

const ENTRY_TYPES = ["program", "feed", "link", "article", "channel", "video"];

/**
 * Pieces shared by both forms of the badge group, so that their keys stay the same while order and
 * conditions differ. The keys follow the type or number, as in video_badge and custom_badge_1.
 */
const BADGE = {
  ofTypes: [
    field("static_badge", "uploader", "Static badge", null),
    ...ENTRY_TYPES.map((type) =>
      field(`${type}_badge`, "uploader", `${upperFirst(type)} badge`, ""),
    ),
  ],
  custom: [1, 2, 3].flatMap((index) => [
    field(`content_type_custom_badge_${index}`, "text_input", `Custom content type ${index}`, ""),
    field(`custom_badge_${index}`, "uploader", `Custom badge ${index}`, ""),
  ]),
  // A function, because the two groups label the same field differently.
  position: (label: string) =>
    field("content_badge_position", "select", label, "center", { options: POSITIONS }),
};

/**
 * The path to the toggle below: its key after "assets/". If only one of them were renamed, the
 * dependent fields would no longer follow the switch.
 */
const BADGE_ON = "assets/content_badge_switch";
const badgeToggle = toggle("content_badge_switch", "enable", true);

/**
 * The size is given here as the text "44", but as a number in badgesOverImage. Stored values can
 * thus have either form, and the drawing code has to accept both.
 */
export const badges = () =>
  plainGroup("Badges", [
    badgeToggle,
    ...whileOn(BADGE_ON, [...BADGE.ofTypes, ...BADGE.custom, BADGE.position("Badge position")]),
    ...shownWhileOn(BADGE_ON, placeFields("content_badge", "44")),
  ]);

/** The same badges in the older form that the layout tool shows for texts over an image. */
export const badgesOverImage = (): ManifestFieldGroup => ({
  ...openGroup("Badges", [
    badgeToggle,
    ...shownWhileOn(BADGE_ON, BADGE.ofTypes),
    ...whileOn(BADGE_ON, BADGE.custom),
    ...shownWhileOn(BADGE_ON, [
      BADGE.position("Badges position"),
      ...placeFields("content_badge", 44),
    ]),
  ]),
  tooltip: "Settings for badges overlay",
});

const LOCK_ON = "assets/lock_badge_switch";

/**
 * The size may be text or a number, as each cell's manifest wants it.
 */
export const lockBadge = (size: unknown) =>
  openGroup("Lock badge", [
    LOCK_BADGE.toggle,
    ...whileOn(LOCK_ON, [...LOCK_BADGE.pictures, LOCK_BADGE.dataKey]),
    ...shownWhileOn(LOCK_ON, placeFields("lock_badge", size)),
  ]);

/**
 * Uses the same keys as lockBadge, so LockBadge can read either group; the data key comes after
 * the sizes here, and the group starts folded.
 */
export const lockBadgeOverImage = (): ManifestFieldGroup => ({
  ...openGroup("Lock/Unlock Badge", [
    LOCK_BADGE.toggle,
    ...shownWhileOn(LOCK_ON, [
      ...LOCK_BADGE.pictures,
      ...placeFields("lock_badge", 44),
      LOCK_BADGE.dataKey,
    ]),
  ]),
  tooltip: "Settings for lock and unlock badge overlays",
  folded: true,
});

const ACTION_ON = "assets/action_switch";

/** The button of one of the entry's actions, where the cell has a place for it besides those on the image. */
export function actionButton(...ownPositions: string[]): ManifestFieldGroup {
  // Relies on placeFields returning width and height first and the margins after them. They are
  // split because the sizes and the margins are tied to the switch by different helpers.
  const [width, height, ...margins] = placeFields("action", 44);
  // A cell's own places are added after the shared ones: "cell_right" becomes an option with that
  // value and a readable label. Called without arguments, as for cell 3, the button can only go on
  // the image.
  const own = ownPositions.map((value) => ({ text: toLabel(value), value }));
  return openGroup("Action Button", [
    toggle("action_switch", "enable", false),
    ...whileOn(ACTION_ON, [
      field(
        "action_identifier",
        "text_input",
        "Action plugin identifier",
        "local_storage_favourites_action",
        {
          placeholder: "plugin_identifier",
          label_tooltip: "Action button requires an action plugin, please provide the plugin's id",
        },
      ),
      field("selected_action_icon", "uploader", "Selected action icon", MOBILE_LIGHT_FULL),
      field("unselected_action_icon", "uploader", "Unselected action icon", MOBILE_LIGHT_HOLLOW),
    ]),
    ...shownWhileOn(ACTION_ON, [
      field("action_asset_flavour", "select", "Action asset flavour", "flavour_1", {
        options: ["flavour_1", "flavour_2"].map((value) => ({ text: toLabel(value), value })),
        label_tooltip:
          "Some actions have two flavours of their assets, for different backgrounds: this one is shown",
      }),
    ]),
    ...whileOn(ACTION_ON, [
      field("action_position", "select", "Button position", "top_right", {
        options: [...POSITIONS, ...own],
      }),
    ]),
    ...shownWhileOn(
      ACTION_ON,
      [width, height].filter((each) => each !== undefined),
    ),
    ...whileOn(ACTION_ON, margins),
  ]);
}

const RATIOS = ["1x1", "2x3", "3x2", "3x4", "4x3", "16x9"];

/**
 * The keys are spread last, so a cell can name its own placeholder or overlay setting while the
 * ratios and placeholder colour stay common to all callers.
 */
export const pictureFields = (keys: { placeholderKey?: string; overlayKey?: string } = {}) =>
  imageFields({ ratios: RATIOS, placeholderColor: "rgba(36, 41, 54, 1)", ...keys });

/**
 * The bar is off by default and, once switched on, lies on the image. The caller's labels and
 * bottom-of-cell choice are added to that default and do not replace it.
 */
export const progressBar = (position: { useBottomOfCell?: boolean; textLabels: string[] }) =>
  mobileProgressBar({
    enable: false,
    hideUnwatched: true,
    totalBarColor: "rgba(255, 255, 255, 0.25)",
    totalBarCornerRadius: 0,
    progressBarColor: "rgba(255, 255, 255, 1)",
    progressBarCornerRadius: 0,
    height: 5,
    marginTop: 0,
    marginRight: 0,
    marginBottom: 0,
    marginLeft: 0,
    position: { default: "on_top_of_image", ...position },
  });
