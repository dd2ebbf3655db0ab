import type { EdgeInsets } from "react-native-safe-area-context";

/** What pages may ask of the app. They send these names as the type of a message. */
export const JS_BRIDGE_EVENTS = {
  DISMISS_HOOK: "DISMISS_HOOK",
  CLOSE_WEBVIEW: "CLOSE_WEBVIEW",
  NAVIGATE_TO_SCREEN: "NAVIGATE_TO_SCREEN",
  NAVIGATE_TO_ENTRY: "NAVIGATE_TO_ENTRY",
  OPEN_NATIVE_SHARE: "OPEN_NATIVE_SHARE",
  OPEN_URL_SCHEME: "OPEN_URL_SCHEME",
} as const;

export type BridgeEvent = keyof typeof JS_BRIDGE_EVENTS;

/** Older engines read these two signs of JSON as the end of a line. */
const quote = (value: unknown): string =>
  (JSON.stringify(value) ?? "null").replaceAll("\u2028", "\\u2028").replaceAll("\u2029", "\\u2029");

/** What a page may know of where it is shown. Every page gets it, whoever made it: so nothing of the viewer. */
export interface BridgeFacts {
  /** The page stands before another screen, which opens once it says DISMISS_HOOK with `success`. */
  isHook: boolean;
  safeArea: EdgeInsets | null;
}

/**
 * The script that gives a page `kiteframeBridge`: `post` sends a message, `request` one that is answered.
 * It runs in whatever engine the device has.
 */
export const jsBridge = (facts: BridgeFacts): string => `(function () {
  if (window.kiteframeBridge) return;
  var callbacks = {};
  var count = 0;
  function post(type, payload, meta) {
    window.ReactNativeWebView.postMessage(JSON.stringify({ type: type, payload: payload, meta: meta }));
  }
  window.kiteframeBridge = {
    events: ${quote(JS_BRIDGE_EVENTS)},
    context: ${quote(facts)},
    post: function (type, payload) { post(type, payload); },
    request: function (type, payload, callback) {
      var key = "callback-" + ++count;
      callbacks[key] = callback;
      post(type, payload, key);
    },
    answer: function (key, results) {
      var callback = callbacks[key];
      delete callbacks[key];
      if (typeof callback === "function") callback.apply(null, results);
    }
  };
})();
true;`;

/** The script that hands results to the callback which the page keeps under a key. */
export const invokeWebCallback = (key: unknown, results: readonly unknown[]): string =>
  `window.kiteframeBridge && window.kiteframeBridge.answer(${quote(key)}, ${quote(results)});\ntrue;`;
