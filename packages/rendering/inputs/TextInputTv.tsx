import { useIsRTL } from "@sunvale/foundation/localization/rightToLeft";
import { isTvOSPlatform, isWeb } from "@sunvale/host/platform";
import {
  type ChangeEvent,
  type ComponentRef,
  createElement,
  type ReactNode,
  type Ref,
  useImperativeHandle,
  useRef,
} from "react";
import { StyleSheet, TextInput, type TextInputProps, useColorScheme } from "react-native";

export interface TextInputHandle {
  focus(): void;
  blur(): void;
}

export interface TextInputTvProps extends Omit<TextInputProps, "onChange"> {
  ref?: Ref<TextInputHandle>;
  /** Receives the element's own event in place of `onChangeText`. */
  onChange?: (event: ChangeEvent<HTMLInputElement>) => void;
  /** Drawn before the element of a page. */
  additional?: () => ReactNode;
}

/** A text field for every television. Pages use a plain input element, which the toolkit's own field would hide. */
export const TextInputTv = (props: TextInputTvProps) =>
  isWeb() ? <PageInput {...props} /> : <NativeInput {...props} />;

function NativeInput({ additional: _, onChange: _event, ref, ...props }: TextInputTvProps) {
  const scheme = useColorScheme();
  const isKnown = scheme === "light" || scheme === "dark";
  const keyboardAppearance =
    props.keyboardAppearance ?? (isTvOSPlatform() && isKnown ? scheme : undefined);
  const input = useRef<ComponentRef<typeof TextInput>>(null);
  useImperativeHandle<TextInputHandle | null, TextInputHandle | null>(ref, () => input.current, []);
  return <TextInput {...props} keyboardAppearance={keyboardAppearance} ref={input} />;
}

function PageInput({
  additional,
  autoCorrect,
  onChange,
  onChangeText,
  secureTextEntry,
  onEndEditing,
  onPress,
  placeholderTextColor: _,
  caretHidden,
  style,
  ...props
}: TextInputTvProps) {
  const isRTL = useIsRTL();
  const { textAlign, ...flat } = StyleSheet.flatten(style) ?? {};
  const changeText = ({ currentTarget }: { currentTarget: { value: string } }) =>
    onChangeText?.(currentTarget.value);
  return (
    <>
      {additional?.()}
      {createElement<Record<string, unknown>>("input", {
        ...props,
        autoCorrect: autoCorrect === false ? "off" : undefined,
        onBlur: props.onBlur ?? onEndEditing,
        onChange: onChange ?? changeText,
        onClick: onPress,
        style: {
          ...flat,
          textAlign: isRTL ? OPPOSITE[textAlign ?? ""] : textAlign,
          ...(caretHidden && { caretColor: "transparent" }),
        },
        type: secureTextEntry ? "password" : undefined,
      })}
    </>
  );
}

/** A plain element does not follow the reading direction by itself. */
const OPPOSITE: Readonly<Record<string, string>> = {
  center: "center",
  left: "right",
  right: "left",
  auto: "left",
  justify: "left",
};
