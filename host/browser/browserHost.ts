import { AppRegistry } from "react-native";
import { APP_NAMESPACE, describeApp } from "../appIdentity";
import { createBackHandlers } from "../backHandlers";
import type { Host } from "../contract";
import { createDeviceEvents } from "../deviceEvents";
import { createItemStorage, createMemoryArea } from "../itemStorage";
import background from "../pictures/tv_app_background.webp?url";
import { findDevice } from "./devices";
import { listenToKeys } from "./keys";
import { createPageArea } from "./pageArea";
import { appState, createLinks, dialogs, network } from "./services";

const DEVICE_ID = "uuid";

function findDeviceId(storage: Storage): string {
  const id = storage.getItem(DEVICE_ID) ?? crypto.randomUUID?.() ?? String(Math.random()).slice(2);
  storage.setItem(DEVICE_ID, id);
  return id;
}

/** What the app tells the native side, which a page cannot do for it: others may hear of it. */
const announce = (name: string, payload: unknown) =>
  window.dispatchEvent(new CustomEvent("hostevent", { detail: { name, payload } }));

/** A page that is any device: its address names it, as in "?device=ios&language=he". */
export function createBrowserHost(): Host {
  const parameters = new URLSearchParams(window.location.search);
  const build = import.meta.env;
  const device = findDevice([parameters.get("device"), build.VITE_DEVICE]);
  const language = parameters.get("language") ?? navigator.language;
  const { localStorage: pageStorage } = window;
  const { os } = device.identity;
  const values = describeApp({
    os,
    platform: device.name,
    uuid: findDeviceId(pageStorage),
    language,
  });
  const serviceOrigin = build.VITE_SERVICE_ORIGIN ?? window.location.origin;
  const events = createDeviceEvents();
  listenToKeys(events);
  document.documentElement.lang = values.languageCode ?? "en";
  // On the page's own root element, it would move the origin that everything scrolls from.
  document.getElementById("root")?.setAttribute("dir", values.is_rtl === "true" ? "rtl" : "ltr");

  return {
    identity: device.identity,
    localeIdentifier: values.locale ?? language,
    communication: {
      constants: { ...values },
      initialProps: {},
      kiteframeEvent(name, payload) {
        document.documentElement.dataset.hostEvent = name;
        announce(name, payload);
      },
    },
    localStorage: createItemStorage(createPageArea(pageStorage)),
    sessionStorage: createItemStorage(createMemoryArea({ [APP_NAMESPACE]: values })),
    events,
    backHandlers: createBackHandlers(),
    appState,
    links: createLinks(parameters.get("link")),
    network,
    dialogs,
    appRegistry: AppRegistry,
    analytics: { postEvent: announce },
    pageStorage,
    packagedImage: () => background,
    focusMirror(focusedId) {
      const { dataset } = document.documentElement;
      if (focusedId === null) delete dataset.focus;
      else dataset.focus = focusedId;
    },
    settings: {
      serviceOrigin,
      assetHost: serviceOrigin,
      deviceInformationUrl: `${serviceOrigin}/api/app/device-information`,
    },
  };
}
