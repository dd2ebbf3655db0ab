/*
 * Gives each event of the device a channel of its own, so a listener for one name does not hear
 * the others, and lets the holder of the source send into the same channels that the app
 * subscribes to.
 */
import type { DeviceEventMap, DeviceEvents } from "./contract";
import { createListeners } from "./listeners";

export interface EventSource extends DeviceEvents {
  send<Name extends keyof DeviceEventMap>(name: Name, event: DeviceEventMap[Name]): void;
}

export function createDeviceEvents(): EventSource {
  const channels: {
    [Name in keyof DeviceEventMap]: ReturnType<typeof createListeners<DeviceEventMap[Name]>>;
  } = {
    onTvKeyDown: createListeners(),
    onTvKeyUp: createListeners(),
    touch: createListeners(),
    handleOpenUrl: createListeners(),
    orientationChange: createListeners(),
  };
  return {
    subscribe: (name, listener) => channels[name].subscribe(listener),
    send: (name, event) => channels[name].send(event),
  };
}
