/*
 * Renders one choice of the menu, with its optional picture, title and underline, and the gap
 * between two choices. The focused and selected flags come in as props and are handed down
 * together, since they pick both the picture and the style laid over the resting one. The
 * components read settings and styles from hooks, and the layout found there decides which parts
 * are drawn and where.
 */
import { textTransform } from "@sunvale/config/values/transforms";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import { imageSrcFromMediaItem } from "@sunvale/rendering/cells/dataFunctions";
import { ImageView } from "@sunvale/rendering/cells/elements/ImageView";
import { PointerArea } from "@sunvale/rendering/focus/PointerArea";
import { Text, View } from "react-native";
import {
  type ScreenPickerConfiguration,
  useScreenPickerConfiguration,
} from "./pickerConfiguration";
import { getStyleKey, useScreenPickerStyles } from "./pickerStyles";

interface State {
  focused: boolean;
  selected: boolean;
}

/**
 * Pairs each state with the start of its setting names, to which _switch and _key are added. The
 * states must be spelled as imageState returns them: selectedfocused has no underscore here,
 * unlike the selected_focused of the colours.
 */
const IMAGES = [
  ["default", "screen_picker_asset"],
  ["focused", "screen_picker_asset_focused"],
  ["selected", "screen_picker_asset_selected"],
  ["selectedfocused", "screen_picker_asset_selectedfocused"],
] as const;

type Images = Partial<Record<(typeof IMAGES)[number][0], string>>;

function imagesOf(entry: FeedEntry, configuration: ScreenPickerConfiguration): Images {
  const images: Images = {};
  for (const [state, name] of IMAGES) {
    // A state whose switch is off gets no picture of its own, and ItemImage falls back to the
    // default one.
    if (!configuration[`${name}_switch`]) continue;
    images[state] = imageSrcFromMediaItem(entry, [configuration[`${name}_key`]]);
  }
  return images;
}

const imageState = ({ focused, selected }: State) => {
  if (focused) return selected ? "selectedfocused" : "focused";
  return selected ? "selected" : "default";
};

/**
 * Any other value, a missing one included, counts as the vertical layout.
 */
const isHorizontalPicker = (configuration: ScreenPickerConfiguration) =>
  configuration.screen_picker_type === "horizontal";

/**
 * The state's style comes second, so its colour wins over the default one in textUnderline.
 */
function Underline(state: State) {
  const styles = useScreenPickerStyles();
  return (
    <View
      style={[styles.textUnderline, styles[getStyleKey({ styleKey: "underline", ...state })]]}
    />
  );
}

function ItemImage({ images, state }: { images: Images; state: State }) {
  const configuration = useScreenPickerConfiguration();
  // The default picture is required: if only the focused one is configured, nothing is drawn even
  // on focus.
  if (!isHorizontalPicker(configuration) || !images.default) return null;
  const size = (name: string) =>
    toNumberWithDefaultZero(configuration[`screen_picker_asset_${name}`]);
  return (
    <ImageView
      source={{ uri: images[imageState(state)] ?? images.default }}
      style={{
        width: size("width"),
        height: size("height"),
        marginTop: size("margin_top"),
        marginRight: size("margin_right"),
        marginBottom: size("margin_bottom"),
        marginLeft: size("margin_left"),
      }}
    />
  );
}

export function ScreenSelectorItemText({
  label,
  images,
  ...state
}: State & { label: string; images: Images }) {
  const configuration = useScreenPickerConfiguration();
  const styles = useScreenPickerStyles();
  const isHorizontal = isHorizontalPicker(configuration);
  const styleOf = (styleKey: string) => styles[getStyleKey({ styleKey, ...state })];
  const transform = String(configuration.text_transform ?? "default");
  // Placed inside the text container in a column but after it in a row, so its width of 100% is
  // measured against a different parent in each layout.
  const underline = <Underline {...state} />;
  return (
    <>
      <View style={[styles.textContainer, styleOf("text_container")]}>
        <View style={styles.textView}>
          <ItemImage images={images} state={state} />
          {(!isHorizontal || Boolean(configuration.title_enable)) && (
            <Text
              numberOfLines={toNumberWithDefaultZero(configuration.number_of_lines)}
              style={[styles.text, styleOf("text")]}
            >
              {String(textTransform(transform, label) ?? "")}
            </Text>
          )}
        </View>
        {!isHorizontal && underline}
      </View>
      {isHorizontal && underline}
    </>
  );
}

export function ScreenSelectorItem({
  id,
  item,
  ...state
}: State & { id: string; item: FeedEntry }) {
  const configuration = useScreenPickerConfiguration();
  const styles = useScreenPickerStyles();
  return (
    <PointerArea
      style={[styles.item, styles[getStyleKey({ styleKey: "item", ...state })]]}
      testID={id}
    >
      <ScreenSelectorItemText
        images={imagesOf(item, configuration)}
        label={item.title ?? ""}
        {...state}
      />
    </PointerArea>
  );
}

export function Gutter() {
  const configuration = useScreenPickerConfiguration();
  // The layout is part of the setting's name: screen_picker_horizontal_gutter is used as a width
  // and screen_picker_vertical_gutter as a height. The manifest's defaults for them are 80 and 10.
  const size = (type: string) =>
    toNumberWithDefaultZero(configuration[`screen_picker_${type}_gutter`]);
  return (
    <View
      style={
        isHorizontalPicker(configuration)
          ? { width: size("horizontal") }
          : { height: size("vertical") }
      }
    />
  );
}
