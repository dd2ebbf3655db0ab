import {
  BackHandler,
  DeviceEventEmitter,
  NativeEventEmitter,
  Platform,
  TVEventControl,
  TVEventHandler,
} from "react-native";
import type { DeviceEventMap, DeviceEvents } from "../contract";
import { findModule } from "./modules";

const BACK = 4;

/** The toolkit's names for the keys and swipes of Apple TV's remote. */
const APPLE_KEYS = new Map([
  ["up", 19],
  ["longUp", 19],
  ["swipeUp", 19],
  ["down", 20],
  ["longDown", 20],
  ["swipeDown", 20],
  ["left", 21],
  ["longLeft", 21],
  ["swipeLeft", 21],
  ["right", 22],
  ["longRight", 22],
  ["swipeRight", 22],
  ["select", 23],
  ["longSelect", 23],
  ["playPause", 85],
]);

/** The toolkit reports the press and the release of some keys, and only the release of the others. */
const PRESSED = 0;

function press(keyCode: number) {
  DeviceEventEmitter.emit("onTvKeyDown", { keyCode, repeat: 0 });
  DeviceEventEmitter.emit("onTvKeyUp", { keyCode, repeat: 0 });
}

/** Apple's phones and tablets report their orientation only to listeners of the module itself. */
function emitterOf(name: keyof DeviceEventMap) {
  const isWatched = name === "orientationChange" && Platform.OS === "ios" && !Platform.isTV;
  const module = isWatched ? findModule("KiteframeCommunicationModule") : undefined;
  return module ? new NativeEventEmitter(module) : DeviceEventEmitter;
}

export const events: DeviceEvents = {
  subscribe(name, listener) {
    const subscription = emitterOf(name).addListener(name, listener);
    return () => subscription.remove();
  },
};

/** Sends Back as a key on every device. The app decides what it closes, so the toolkit must never do that. */
export function listenToBack(): void {
  BackHandler.addEventListener("hardwareBackPress", () => {
    // Android televisions send it among the remote's keys already.
    if (Platform.OS === "android" && Platform.isTV) return true;
    press(BACK);
    return true;
  });
}

/**
 * Sends the other keys of Apple TV's remote; its Menu button already arrives as Back. Android televisions send all
 * keys themselves.
 */
export function listenToAppleRemote(): void {
  if (Platform.OS !== "ios" || !Platform.isTV) return;
  TVEventControl.enableTVMenuKey();
  TVEventHandler.addListener(({ eventType, eventKeyAction }) => {
    const keyCode = APPLE_KEYS.get(eventType);
    if (keyCode !== undefined && eventKeyAction !== PRESSED) press(keyCode);
  });
}
