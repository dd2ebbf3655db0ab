import { BackHandler } from "react-native";
import { getHost } from "../current";

/** In a page, the toolkit's `BackHandler` does nothing, so plugins that use it would not notice Back. */
export function registerBackHandlerPolyfill(): void {
  BackHandler.addEventListener = (type, handler) => {
    const answer = () => handler({ type, timeStamp: performance.now() }) === true;
    return { remove: getHost().backHandlers.add(answer) };
  };
}
