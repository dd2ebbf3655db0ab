import type { EdgeInsets } from "react-native-safe-area-context";

/** The requests that pages can send to the app, as the type of a message. */
export const JS_BRIDGE_EVENTS = {
  DISMISS_HOOK: "DISMISS_HOOK",
  CLOSE_WEBVIEW: "CLOSE_WEBVIEW",
  NAVIGATE_TO_SCREEN: "NAVIGATE_TO_SCREEN",
  NAVIGATE_TO_ENTRY: "NAVIGATE_TO_ENTRY",
  OPEN_NATIVE_SHARE: "OPEN_NATIVE_SHARE",
  OPEN_URL_SCHEME: "OPEN_URL_SCHEME",
} as const;

export type BridgeEvent = keyof typeof JS_BRIDGE_EVENTS;

/** Older JavaScript engines treat these two characters, which JSON allows, as the end of a line. */
const quote = (value: unknown): string =>
  (JSON.stringify(value) ?? "null").replaceAll("\u2028", "\\u2028").replaceAll("\u2029", "\\u2029");

/**
 * What a page learns about its surroundings. Every page gets it, including those of other sites, so it contains
 * nothing about the viewer.
 */
export interface BridgeFacts {
  /** The page is a hook: the next screen opens once the page sends DISMISS_HOOK with `success`. */
  isHook: boolean;
  safeArea: EdgeInsets | null;
}

/**
 * The script that defines `kiteframeBridge` in a page: `post` sends a message, `request` sends one and gets an
 * answer. It has to run in the JavaScript engine of any device.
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

/** The script that calls the page's callback with the given key. */
export const invokeWebCallback = (key: unknown, results: readonly unknown[]): string =>
  `window.kiteframeBridge && window.kiteframeBridge.answer(${quote(key)}, ${quote(results)});\ntrue;`;
