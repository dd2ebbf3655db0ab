/*
 * Builds the manifest fields of a television cell's action buttons. actionButtons returns the
 * container's fields first and then those of two buttons, both made by actionButton from the same
 * looks, so they differ only in number, action and initial switch. The text defaults are nested:
 * buttonFont is spread into each buttonLabel, and each button takes two such labels.
 */
import {
  tvActionButton,
  tvActionButtonsContainer,
} from "@sunvale/config/manifest/actionButtonFields";
import { NONE, WHITE } from "./looks";

/**
 * flatMap removes only one level of nesting, so the key and value pairs stay whole for
 * Object.fromEntries. Four platforms with four settings give 16 keys, such as tvosFontSize with
 * 22.
 */
const buttonFont = Object.fromEntries(
  ["tvos", "android", "lg", "samsung"].flatMap((platform) => [
    [`${platform}FontFamily`, "Ubuntu-Bold"],
    [`${platform}FontSize`, 22],
    [`${platform}LineHeight`, 40],
    [`${platform}LetterSpacing`, 0.5],
  ]),
);

const buttonLabel = (enable: boolean) => ({
  enable,
  fontColor: WHITE,
  focusedFontColor: WHITE,
  ...buttonFont,
  textAlignment: "left",
  textTransform: "uppercase",
  numberOfLines: 1,
  marginTop: 0,
  marginRight: 0,
  marginBottom: 0,
  marginLeft: 0,
});

/**
 * The first label starts switched on and the second off. buttonEnabled is the button's own switch,
 * apart from the container's buttonsEnabled, which starts as false even when isFirstOn is true.
 */
const actionButton = (number: 1 | 2, assignAction: string, buttonEnabled: boolean) =>
  tvActionButton({
    label: `TV Buttons Button ${number}`,
    description: `Description for TV Button ${number}`,
    isFirstButton: number === 1,
    label1Defaults: buttonLabel(true),
    label2Defaults: buttonLabel(false),
    defaults: {
      buttonEnabled,
      assignAction,
      displayMode: "dynamic",
      fixedAndFixedCenterWidth: 240,
      backgroundColor: "rgba(239, 239, 239, 0.25)",
      focusedBackgroundColor: "rgba(254, 20, 72, 1)",
      backgroundBorderColor: NONE,
      focusedBackgroundBorderColor: NONE,
      backgroundCornerRadius: 10,
      backgroundBorderThickness: 0,
      backgroundPaddingTop: 17,
      backgroundPaddingRight: 40,
      backgroundPaddingBottom: 17,
      backgroundPaddingLeft: 24,
      assetEnabled: true,
      assetAlignment: "left",
      assetHeight: 40,
      assetWidth: 40,
      assetMarginTop: 0,
      assetMarginRight: 10,
      assetMarginBottom: 0,
      assetMarginLeft: 0,
    },
  });

/** A cell's buttons; their row stands above all labels, or below one of them. */
export const actionButtons = (labels: string[], isFirstOn = false) => [
  tvActionButtonsContainer({
    label: "TV Buttons Container",
    description: "Description for TV Buttons container",
    defaults: {
      buttonsEnabled: false,
      independentStyles: false,
      position: ["on_top", ...labels],
      align: "left",
      marginTop: 0,
      marginRight: 0,
      marginBottom: 0,
      marginLeft: 0,
      horizontalGutter: 15,
    },
  }),
  actionButton(1, "navigation_action", isFirstOn),
  actionButton(2, "local_storage_favourites_action", false),
];
