/*
 * Builds a whole host from arrays, maps and sets of listeners, so that a test can play both the
 * device and its user. What the app does, such as opening a link or showing an alert, is added to
 * records that the test reads. What happens to the device is set off through the controls, which
 * call the listeners that the app has subscribed through the host. Each call makes new records and
 * stores, so two devices do not mix.
 */
import type { ComponentType } from "react";
import { APP_NAMESPACE, describeApp } from "./appIdentity";
import { createBackHandlers } from "./backHandlers";
import type {
  AlertOptions,
  AppStateName,
  ConnectionReport,
  DialogButton,
  Host,
  HostIdentity,
  ReadingDirection,
  ShareContent,
} from "./contract";
import { createDeviceEvents, type EventSource } from "./deviceEvents";
import { createItemStorage, createMemoryArea } from "./itemStorage";
import { bearsScript } from "./links";
import { createListeners } from "./listeners";
import { createPluginsManager } from "./pluginsManager";

interface MemoryOptions extends HostIdentity {
  /** As in "en" or "he-IL". */
  language?: string;
  settings?: Record<string, string>;
  initialUrl?: string | null;
}

/** Lets tests act on the device, and see what the app did with it. */
export interface MemoryControls {
  events: EventSource;
  sentEvents: { name: string; payload: Record<string, unknown> }[];
  analyticsEvents: { name: string; payload: Record<string, unknown> | null }[];
  openedUrls: string[];
  readingDirections: ReadingDirection[];
  alerts: { title: string; message: string; buttons: DialogButton[]; options?: AlertOptions }[];
  shared: ShareContent[];
  registered: Map<string, () => ComponentType>;
  failUncaught: (error: unknown) => void;
  moveTo: (state: AppStateName) => void;
  connect: (report: Partial<ConnectionReport>) => void;
}

/**
 * Shared by all devices as their first report. A change makes a new object instead of writing to
 * this one, so it does not leak into the next device.
 */
const ONLINE: ConnectionReport = {
  type: "wifi",
  isConnected: true,
  isInternetReachable: true,
  details: {},
};

/** A device that lives in memory, for tests: any kind, always at hand, and open to inspection. */
export function createMemoryHost({
  os,
  isTV,
  language = "en",
  settings = {},
  initialUrl = null,
}: MemoryOptions): Host & MemoryControls {
  const identity = { os, isTV };
  const values = describeApp({ identity, uuid: "memory", language });
  const events = createDeviceEvents();
  const states = createListeners<AppStateName>();
  const connections = createListeners<ConnectionReport>();
  const uncaughtErrors = createListeners<unknown>();
  const sentEvents: MemoryControls["sentEvents"] = [];
  const analyticsEvents: MemoryControls["analyticsEvents"] = [];
  const openedUrls: string[] = [];
  const readingDirections: ReadingDirection[] = [];
  const alerts: MemoryControls["alerts"] = [];
  const shared: MemoryControls["shared"] = [];
  const registered: MemoryControls["registered"] = new Map();
  const localStorage = createItemStorage(createMemoryArea());
  // The host hands out this very object, and moveTo changes its field in place, so whoever holds
  // it reads the new state.
  const appState = { current: "active" as AppStateName, subscribe: states.subscribe };
  let connection = ONLINE;

  return {
    identity,
    localeIdentifier: values.locale ?? language,
    setReadingDirection: (direction) => void readingDirections.push(direction),
    communication: {
      constants: { ...values },
      initialProps: {},
      kiteframeEvent: (name, payload) => void sentEvents.push({ name, payload }),
    },
    localStorage,
    sessionStorage: createItemStorage(createMemoryArea({ [APP_NAMESPACE]: values })),
    events,
    backHandlers: createBackHandlers(),
    appState,
    links: {
      getInitialUrl: async () => initialUrl,
      canOpen: async (url) => !bearsScript(url),
      async open(url) {
        // Refuses the addresses that canOpen denies: the promise is rejected and nothing is
        // recorded.
        if (bearsScript(url)) throw new Error("The address would run script");
        openedUrls.push(url);
      },
    },
    network: {
      test: () => {},
      subscribe(listener) {
        // A new listener hears the present state at once, before it is added, and need not wait
        // for a change.
        listener(connection);
        return connections.subscribe(listener);
      },
    },
    dialogs: {
      // Without options the record has no such key, rather than one that is undefined; missing
      // buttons become an empty list.
      alert: (title, message, buttons = [], options) =>
        void alerts.push({ title, message, buttons, ...(options && { options }) }),
      async share(content) {
        shared.push(content);
        return true;
      },
    },
    appRegistry: {
      // A second component under the same name replaces the first.
      registerComponent: (name, getComponent) => void registered.set(name, getComponent),
      // Draws nothing; a test can take the component from the registered map instead.
      runApplication: () => {},
    },
    uncaughtErrors,
    analytics: { postEvent: (name, payload) => void analyticsEvents.push({ name, payload }) },
    pluginsManager: createPluginsManager(localStorage),
    packagedImage: (name) => `memory://${name}`,
    settings,
    sentEvents,
    analyticsEvents,
    openedUrls,
    readingDirections,
    alerts,
    shared,
    registered,
    failUncaught: uncaughtErrors.send,
    moveTo(state) {
      // Set before the listeners run, so that one which reads the current state already sees the
      // new one.
      appState.current = state;
      states.send(state);
    },
    connect(report) {
      // Fields that the report leaves out keep their last value: on a new device, { isConnected:
      // false } leaves the type at "wifi", and the next report builds on that result.
      connection = { ...connection, ...report };
      connections.send(connection);
    },
  };
}
