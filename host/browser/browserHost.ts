/*
 * Builds the host that lets the app run in a browser page, on a computer, a phone or a television.
 * The page's address and the build's settings decide the device, language and first link; these
 * become constants that are also written to the session's storage. Then the page's listeners are
 * set up, and keys flow through one route that the app, the dialogs and the pointer share.
 * Creating a host adds listeners to the window and document that are not removed, so a page should
 * do it once.
 */
import { AppRegistry } from "react-native";
import { v4 as createId } from "uuid";
import { APP_NAMESPACE, describeApp } from "../appIdentity";
import { createBackHandlers } from "../backHandlers";
import type { Host, PageStorage, TizenNetwork } from "../contract";
import { createDeviceEvents } from "../deviceEvents";
import { familyOf, isPackedTelevision } from "../devices";
import { getFocusEngine } from "../focus/engine";
import { createItemStorage } from "../itemStorage";
import { createPluginsManager } from "../pluginsManager";
import { appState } from "./appState";
import { findDevice } from "./devices";
import { createDialogs } from "./dialogs";
import { retryHungPictures } from "./hungPictures";
import { listenToKeys } from "./keys";
import { createLinks, deliverLinks } from "./links";
import { createPageNetwork } from "./network";
import { followOrientation } from "./orientation";
import { packagedImage } from "./packagedImages";
import { openStorage } from "./pageStorage";
import { listenToPointer, pointerTargets } from "./pointer";
import { setReadingDirection } from "./readingSides";
import { restart } from "./restart";
import { withoutSignIns } from "./signIns";
import { askForKeys, leaveApp } from "./televisionSet";
import { keepFieldWhileTapping } from "./typing";
import { uncaughtErrors } from "./uncaughtErrors";

/**
 * Optional at both levels, because other browsers lack the object; `tizenNetwork` is then
 * undefined.
 */
declare global {
  interface Window {
    /** What Samsung TVs add to a page. */
    webapis?: { network?: TizenNetwork };
  }
}

const DEVICE_ID = "uuid";

/**
 * Returns the same id at each start as long as the storage keeps it. A failed write must not stop
 * the host from being created, so the new id is used anyway.
 */
function findDeviceId(storage: PageStorage): string {
  const known = storage.getItem(DEVICE_ID);
  if (known !== null) return known;
  const id = createId();
  try {
    storage.setItem(DEVICE_ID, id);
  } catch {
    // The device's storage is full, so the next start gets another id.
  }
  return id;
}

/** Empty for a page that is stored on the device, which has no server of its own. */
const pageOrigin = ({ origin, protocol }: Location) => (protocol.startsWith("http") ? origin : "");

/** Sends what the app tells the native side as an event of the window, since a page has no native side. */
const announce = (name: string, payload: unknown) =>
  window.dispatchEvent(new CustomEvent("hostevent", { detail: { name, payload } }));

/** A host that can be any device: the page's address names it, as in "?device=ios&language=he". */
export function createBrowserHost(): Host {
  const parameters = new URLSearchParams(window.location.search);
  const build = import.meta.env;
  // The address wins over the build, and a name that is no device is passed over:
  // "?device=toaster" in a build for "lg_tv" gives an LG television.
  const identity = findDevice([parameters.get("device"), build.VITE_DEVICE]);
  const language = parameters.get("language") ?? navigator.language;
  const link = parameters.get("link");
  const { area: kept, items: pageStorage } = openStorage("localStorage");
  // On a television nobody else uses the app's storage, so the viewer stays signed in.
  const isTelevisionsOwn = isPackedTelevision(findDevice([build.VITE_DEVICE]));
  const values: Record<string, string> = {
    ...describeApp({ identity, uuid: findDeviceId(pageStorage), language }),
    deviceWidth: String(window.screen.width),
    deviceHeight: String(window.screen.height),
  };
  document.documentElement.lang = language;

  const { area: session } = openStorage("sessionStorage");
  // Written at each start, so values left from before a reload, such as another language, are
  // replaced.
  for (const [key, value] of Object.entries(values)) session.write(APP_NAMESPACE, key, value);

  // Asks the build rather than the address, so "?device=lg_tv" in an ordinary browser does not
  // make sign-ins stay on a shared computer.
  const localStorage = createItemStorage(isTelevisionsOwn ? kept : withoutSignIns(kept));
  const events = createDeviceEvents();
  const touch = () => events.send("touch", null);
  // Capturing hears a touch even if an element stops the event, and a passive listener cannot
  // delay scrolling.
  document.addEventListener("touchstart", touch, { capture: true, passive: true });
  const allowOrientation = followOrientation(events);
  askForKeys();
  retryHungPictures();
  // Subscribers hear a press before the focus engine moves. The engine is looked up at each press,
  // since it may not exist yet when the host is created.
  const keys = listenToKeys({
    onKeyDown(event) {
      events.send("onTvKeyDown", event);
      getFocusEngine()?.onKeyDown?.(event.keyCode);
    },
    onKeyUp: (event) => events.send("onTvKeyUp", event),
  });
  // Follows the device that is shown, not the machine: a page that shows a television has no
  // pointer targets, even on a computer with a mouse.
  const hasPointer = familyOf(identity) === "web";
  if (hasPointer) listenToPointer(keys);
  if (!identity.isTV) keepFieldWhileTapping();

  // `links` gives the address's link on any device, but only the web family also gets it as an
  // event when the app starts to listen.
  return {
    identity,
    localeIdentifier: values.locale ?? language,
    setReadingDirection,
    communication: {
      constants: { ...values },
      initialProps: {},
      // Every event is announced to the window, and its name stays on the root element as
      // `data-host-event` until the next one. Two of them also act on the page itself.
      kiteframeEvent(name, payload) {
        document.documentElement.dataset.hostEvent = name;
        announce(name, payload);
        if (name === "allowedOrientationsForScreen") allowOrientation(payload.orientation);
        if (name === "moveAppToBackground") leaveApp();
      },
    },
    localStorage,
    sessionStorage: createItemStorage(session),
    events: deliverLinks(events, familyOf(identity) === "web" ? link : null),
    backHandlers: createBackHandlers(),
    appState,
    links: createLinks(link),
    network: createPageNetwork(),
    dialogs: createDialogs(keys),
    appRegistry: AppRegistry,
    uncaughtErrors,
    analytics: { postEvent: announce },
    // A getter, so that each access finds the current engine instead of the one present when the
    // host was created.
    get focusableManager() {
      return getFocusEngine();
    },
    pluginsManager: createPluginsManager(localStorage),
    pageStorage,
    tizenNetwork: window.webapis?.network,
    restart,
    pageElement: (id) => document.getElementById(id),
    packagedImage,
    pointerTargets: hasPointer ? pointerTargets : undefined,
    // Shows the focused id as `data-focus` on the root element; `null` removes the attribute
    // rather than leaving it empty.
    focusMirror(focusedId) {
      const { dataset } = document.documentElement;
      if (focusedId === null) delete dataset.focus;
      else dataset.focus = focusedId;
    },
    settings: {
      serviceOrigin: build.VITE_SERVICE_ORIGIN ?? pageOrigin(window.location),
      ORVO_UI_TESTS_ENV: build.VITE_ORVO_UI_TESTS_ENV ?? "",
      errorReportingDsn: build.VITE_ERROR_REPORTING_DSN ?? "",
      experimentServiceUrl: build.VITE_EXPERIMENT_SERVICE_URL ?? "",
      with_release: build.PROD ? "true" : "",
    },
  };
}
