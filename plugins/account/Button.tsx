import type { ConfigurationValues } from "@sunvale/config/formats";
import { asText } from "@sunvale/foundation/values/text";
import { isTV } from "@sunvale/host/platform";
import { Focusable } from "@sunvale/rendering/focus/Focusable";
import { PointerArea } from "@sunvale/rendering/focus/PointerArea";
import type { FocusElement, FocusNeighbours } from "@sunvale/rendering/model";
import { type Ref, useState } from "react";
import {
  ImageBackground,
  StyleSheet,
  Text,
  TouchableHighlight,
  type ViewStyle,
} from "react-native";
import { mapLabelKeyToStyle, mapViewKeyToStyle, valueFromObject } from "./styles";

interface FaceProps {
  styles: ConfigurationValues;
  /** The prefix of the keys by which the button looks. */
  styleKey: string;
  titleText: string;
}

export interface ButtonProps extends FaceProps, FocusNeighbours {
  id: string;
  groupId: string;
  onPress: () => void;
  containerStyle?: ViewStyle;
  /** Connects the button to the buttons beside it; televisions only. */
  buttonRef?: Ref<FocusElement>;
}

const sheet = StyleSheet.create({
  face: { flex: 1, justifyContent: "center" },
  title: { textAlign: "center" },
  touchable: { height: 34, maxWidth: "100%", marginVertical: 6, overflow: "hidden" },
  smallTouchable: { width: 99, height: 22 },
  focusable: { width: 544, height: 73, overflow: "hidden" },
  smallFocusable: { width: 250, height: 52 },
});

function Face({ styles: obj, styleKey, titleText, isFocused }: FaceProps & { isFocused: boolean }) {
  const image = asText(valueFromObject({ key: `${styleKey}_background_image`, obj, isFocused }));
  const title = mapLabelKeyToStyle({ key: styleKey, obj, isFocused });
  return (
    <ImageBackground
      resizeMode="stretch"
      source={image ? { uri: image } : undefined}
      style={sheet.face}
    >
      <Text numberOfLines={1} style={[sheet.title, title]}>
        {titleText}
      </Text>
    </ImageBackground>
  );
}

function TouchableButton({ onPress, containerStyle, ...face }: ButtonProps) {
  const [pressed, setPressed] = useState(false);
  const own = mapViewKeyToStyle({ key: face.styleKey, obj: face.styles, isFocused: pressed });
  const container: ViewStyle = StyleSheet.flatten([sheet.touchable, containerStyle, own]);
  return (
    <TouchableHighlight
      accessible={false}
      onHideUnderlay={() => setPressed(false)}
      onPress={onPress}
      onShowUnderlay={() => setPressed(true)}
      style={container}
      underlayColor={container.backgroundColor}
    >
      <Face {...face} isFocused={pressed} />
    </TouchableHighlight>
  );
}

function FocusableButton({
  id,
  groupId,
  onPress,
  containerStyle,
  buttonRef,
  styles,
  styleKey,
  titleText,
  ...neighbours
}: ButtonProps) {
  return (
    <Focusable {...neighbours} id={`${groupId}-${id}`} onPress={onPress} ref={buttonRef}>
      {(isFocused) => (
        <PointerArea
          style={[
            sheet.focusable,
            containerStyle,
            mapViewKeyToStyle({ key: styleKey, obj: styles, isFocused }),
          ]}
        >
          <Face isFocused={isFocused} styleKey={styleKey} styles={styles} titleText={titleText} />
        </PointerArea>
      )}
    </Focusable>
  );
}

export const Button = (props: ButtonProps) =>
  isTV() ? <FocusableButton {...props} /> : <TouchableButton {...props} />;

/** The smaller form below the viewer's name. */
export const AccountInfoButton = (props: ButtonProps) => (
  <Button {...props} containerStyle={isTV() ? sheet.smallFocusable : sheet.smallTouchable} />
);
