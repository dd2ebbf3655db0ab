import { OrvoHookModalContext } from "@sunvale/foundation/contexts/hookModalContext";
import { leaveApp } from "@sunvale/foundation/native/tellHost";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { onDemand } from "@sunvale/foundation/plugins/onDemand";
import { getHost } from "@sunvale/host/current";
import { isTV } from "@sunvale/host/platform";
import { useLatest } from "@sunvale/host/useLatest";
import { KEYS, keyCode, keyEventMapper } from "@sunvale/rendering/focus/keys";
import { insideFrame } from "@sunvale/rendering/views/insideFrame";
import { useContext, useEffect, useState } from "react";
import {
  Image,
  Text,
  type TextProps,
  TouchableOpacity,
  useWindowDimensions,
  View,
} from "react-native";
import { defaultErrorScreenStyles, type ErrorScreenStyles } from "./errorScreenStyles";

export interface ErrorScreenButton {
  text: string;
  onPress: () => void;
}

export interface ErrorScreenProps {
  title?: string;
  titleProps?: TextProps;
  message?: string;
  messageProps?: TextProps;
  buttons?: ErrorScreenButton[];
  asset?: string;
  assetEnabled?: boolean;
  styles?: Partial<ErrorScreenStyles>;
  dismissError?: () => void;
  /** True when a part of the app's code could not be loaded. A page may have been built anew since it was opened. */
  isCodeMissing?: boolean;
  /** True among the app's screens, where the general key handling still works. */
  isWithinLayout?: boolean;
}

/** The sizes are made for phones; a television is seen from further away. */
const FROM_AFAR = { transform: [{ scale: 2 }] };

const loadDefaultAsset = onDemand(async () => (await import("./defaultAsset")).defaultAsset);

/** The given picture, or else the built-in one. If that cannot be loaded, its place stays empty. */
function usePicture(asset: string | undefined): string | undefined {
  const [builtIn, setBuiltIn] = useState<string>();
  useEffect(() => {
    if (!asset) loadDefaultAsset().then(setBuiltIn, () => {});
  }, [asset]);
  return asset ?? builtIn;
}

const centred = { alignItems: "center", justifyContent: "center" } as const;

/** The general key handling disappears with the screens that failed, so this screen listens to the remote itself. */
function useRemote(isNeeded: boolean, selected: ErrorScreenButton | undefined, goBack: () => void) {
  const latest = useLatest({ selected, goBack });
  useEffect(() => {
    if (!isNeeded) return;
    return getHost().events.subscribe("onTvKeyDown", (event) => {
      if (event.repeat > 0) return;
      const key = keyCode(keyEventMapper(event.keyCode));
      if (key.matches(KEYS.Back)) latest.current.goBack();
      else if (key.matchesAny(KEYS.Enter, KEYS.EnterKeyboard)) latest.current.selected?.onPress();
    });
  }, [isNeeded]);
}

/** In a window lower than this, such as a phone's in landscape, a picture would push the buttons off the screen. */
const LOW = 500;

export function Button({
  text,
  onPress,
  styles,
}: ErrorScreenButton & { styles: ErrorScreenStyles }) {
  const [isPressed, setIsPressed] = useState(false);
  return (
    <TouchableOpacity
      activeOpacity={1}
      onPress={onPress}
      onPressIn={() => setIsPressed(true)}
      onPressOut={() => setIsPressed(false)}
    >
      <View style={[styles.button, isPressed && styles.focusedButton]}>
        <Text style={[styles.buttonText, isPressed && styles.focusedText]}>{text}</Text>
      </View>
    </TouchableOpacity>
  );
}

/** Shown when a screen fails: a short message, and a way home. */
export function ErrorScreen({
  title = "Something went wrong",
  titleProps,
  message = "The app has encountered an error.",
  messageProps,
  buttons,
  asset,
  assetEnabled = true,
  styles: givenStyles,
  dismissError,
  isCodeMissing = false,
  isWithinLayout = false,
}: ErrorScreenProps) {
  const navigator = useNavigation();
  const { state: hook } = useContext(OrvoHookModalContext.baseContext);
  const picture = usePicture(asset);
  const goHome = async () => {
    if (isCodeMissing && (await getHost().restart?.())) return;
    // Without the layout, what failed may be a film, a modal or a hook's screen above the screens.
    if (!isWithinLayout) {
      navigator.closeVideoModal();
      navigator.dismissModal();
      hook.abandon?.();
    }
    navigator.goHome();
    dismissError?.();
  };
  const shown = buttons ?? [{ text: "Go home", onPress: goHome }];
  useRemote(!isWithinLayout, shown[0], navigator.inPlaceOfHome ? leaveApp : goHome);
  const hasRoom = useWindowDimensions().height > LOW;
  const styles = { ...defaultErrorScreenStyles(), ...givenStyles };
  return (
    <View style={[{ flex: 1 }, centred, styles.screen]} testID="error-screen">
      <View style={[centred, insideFrame(), isTV() && FROM_AFAR, styles.component]}>
        {assetEnabled && hasRoom && (
          <Image fadeDuration={0} source={{ uri: picture }} style={styles.asset} />
        )}
        <Text style={[insideFrame(), styles.title]} {...titleProps}>
          {title}
        </Text>
        <Text style={[insideFrame(), styles.message]} {...messageProps}>
          {message}
        </Text>
        {shown.map(({ text, onPress }, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the buttons have no other identity
          <View key={index} style={centred}>
            <Button onPress={onPress} styles={styles} text={text} />
          </View>
        ))}
      </View>
    </View>
  );
}
