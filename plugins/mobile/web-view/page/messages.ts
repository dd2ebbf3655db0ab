/*
 * Takes what a web page posts to the app and turns it into navigation, sharing or an answer to the
 * page. The raw data is first narrowed to a message with a text `type`, then logged without the
 * values of its payload. A type that the bridge knows runs its entry in `HANDLERS`; another one is
 * resolved to a bridge action, whose result goes back to the page as an injected script. Nothing
 * is kept between messages: the hook, the rivers and the navigation come in with each call as
 * `PageSurroundings`.
 */
import { isRecord } from "@sunvale/config/values/isRecord";
import { ownMember } from "@sunvale/config/values/ownMember";
import { MASK } from "@sunvale/foundation/logging/secrets";
import type { HookResult } from "@sunvale/foundation/navigation/hookModel";
import type { NavigationItem } from "@sunvale/foundation/navigation/model";
import { strangersEntryFrom, withoutServiceValues } from "@sunvale/foundation/pipes/strangersEntry";
import type { Rivers } from "@sunvale/foundation/store/model";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { safeParse } from "@sunvale/foundation/values/safeParse";
import type { HookProps } from "../hookProps";
import { webviewLogger as logger } from "../loggers";
import { type BridgeEvent, invokeWebCallback, JS_BRIDGE_EVENTS } from "./bridge";
import { resolveBridgeAction } from "./bridgeActions";

export interface WebviewBridgeMessage {
  type: string;
  payload?: unknown;
  /** The key of the page's callback. */
  meta?: unknown;
}

/**
 * `hook` is undefined where the page is not part of a hook's flow; closing then goes through
 * `goBack`, and targets open at once.
 */
export interface PageSurroundings {
  hook: HookProps | undefined;
  rivers: Rivers;
  goBack: () => void;
  push: (item: NavigationItem) => void;
  share: (item: Record<string, unknown>, options: unknown) => void;
  openUrl: (url: string) => void;
  injectScript: (script: string) => void;
}

type Handler = (payload: unknown, surroundings: PageSurroundings) => void;

/** Lets a hook's flow open its target first; otherwise the screen that the page asked for would end up below it. */
const afterHook = ({ hook }: PageSurroundings, callback: () => void) =>
  hook ? hook.callback({ success: true, payload: {}, callback }) : callback();

/**
 * Turns a page's payload into a valid result: pages may send anything, and a `callback` that is no function would
 * break the flow. The result may hold the entry that the flow goes on with.
 */
function toHookResult(result: unknown, hook: HookProps): HookResult {
  // An answer that is no record counts as a refusal, and the flow gets back the payload that it
  // came with.
  if (!isRecord(result)) return { success: false, payload: hook.payload };
  const payload = isRecord(result.payload) ? withoutServiceValues(result.payload) : result.payload;
  // The page's fields are spread first so that the checked ones win: `{ success: 1, callback: "x"
  // }` becomes `success: true` without a callback.
  return { ...result, payload, success: Boolean(result.success), callback: undefined };
}

const HANDLERS: Record<BridgeEvent, Handler> = {
  // Without a hook the optional call skips its arguments too, so `toHookResult` never gets an
  // undefined hook.
  DISMISS_HOOK: (payload, { hook }) => hook?.callback(toHookResult(payload, hook)),

  CLOSE_WEBVIEW: (_, { hook, goBack }) =>
    hook ? hook.callback({ success: true, payload: hook.payload }) : goBack(),

  NAVIGATE_TO_SCREEN(payload, { rivers, push }) {
    const screenId = String(memberOf(payload, "screenId"));
    const river = ownMember(rivers, screenId);
    if (river) push(river);
    else logger.warning({ message: "A page asks for an unknown screen", data: { screenId } });
  },

  NAVIGATE_TO_ENTRY(payload, surroundings) {
    const entry = strangersEntryFrom(memberOf(payload, "entry"));
    if (entry) afterHook(surroundings, () => surroundings.push(entry));
    else logger.warning("trying to navigate to an undefined entry");
  },

  OPEN_NATIVE_SHARE(payload, { share }) {
    const item = strangersEntryFrom(memberOf(payload, "item"));
    if (item) share(item, memberOf(payload, "options"));
  },

  OPEN_URL_SCHEME(payload, surroundings) {
    const url = memberOf(payload, "url");
    if (url && typeof url === "string") afterHook(surroundings, () => surroundings.openUrl(url));
    else logger.warning("trying to open an undefined url from a webview");
  },
};

/**
 * Counts own names only: otherwise a type such as `toString` would pass as an event and reach an
 * inherited function instead of a handler.
 */
const isBridgeEvent = (type: string): type is BridgeEvent => Object.hasOwn(JS_BRIDGE_EVENTS, type);

function readMessage(data: unknown): WebviewBridgeMessage | undefined {
  // Pages may send text or a ready object; text is parsed, and both then meet the same checks.
  const message = typeof data === "string" ? safeParse(data) : data;
  const type = memberOf(message, "type");
  if (!isRecord(message) || typeof type !== "string") return undefined;
  return { type, payload: message.payload, meta: message.meta };
}

/** A payload for the log with its keys only, since its values may be personal data. */
const withoutValues = (payload: unknown): unknown => {
  // Undefined stays as it is, so the log still tells a message without a payload from one whose
  // payload is masked.
  if (payload === undefined) return undefined;
  return isRecord(payload)
    ? Object.fromEntries(Object.keys(payload).map((name) => [name, MASK]))
    : MASK;
};

async function answer({ type, payload, meta }: WebviewBridgeMessage, page: PageSurroundings) {
  const result = await resolveBridgeAction(type)(payload);
  // Without a key the action still runs, but the page gets no answer.
  if (meta) page.injectScript(invokeWebCallback(meta, [result]));
}

/** Handles a message of a page. Never fails, whatever the page sends. */
export async function handleMessage(data: unknown, surroundings: PageSurroundings): Promise<void> {
  const message = readMessage(data);
  if (!message) {
    logger.warning("A page's message cannot be read");
    return;
  }
  const { type, payload, meta: callbackKey } = message;
  logger.debug({
    message: `Received message from webview: ${type}`,
    data: { type, payload: withoutValues(payload), callbackKey },
  });
  try {
    // The await keeps a rejected action inside this try; without it the rejection would escape the
    // catch below.
    if (isBridgeEvent(type)) HANDLERS[type](payload, surroundings);
    else await answer(message, surroundings);
  } catch (exception) {
    logger.error({ message: `A page's message had no effect: ${type}`, exception });
  }
}
