import { BackHandler, DeviceEventEmitter, NativeEventEmitter, Platform } from "react-native";
import type { DeviceEventMap, DeviceEvents } from "../contract";
import { findModule } from "./modules";

const BACK = { keyCode: 4, repeat: 0 };

/** Apple's phones and tablets watch their orientation only for those who ask the module for it. */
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

/** Back is a key on every device, whose last step is the app's to take: the toolkit never closes it. */
export function listenToBack(): void {
  BackHandler.addEventListener("hardwareBackPress", () => {
    // Android televisions send it among the remote's keys already.
    if (Platform.OS === "android" && Platform.isTV) return true;
    DeviceEventEmitter.emit("onTvKeyDown", BACK);
    DeviceEventEmitter.emit("onTvKeyUp", BACK);
    return true;
  });
}
