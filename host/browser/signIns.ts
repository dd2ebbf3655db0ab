import { createMemoryArea, type TextArea } from "../itemStorage";

/** The namespaces that hold tokens. */
const SIGN_INS = ["kiteframe-login-flow", "orvo_login_plugin_oauth_tv_2_0"];

/** The key under which these namespaces list all that a sign-in has stored, as in `{"shop": ["token"]}`. */
const OWNED_KEYS = "owned_keys";

/**
 * Keeps sign-ins in memory only, with the values that they store in other namespaces: the next person at this browser
 * could read stored ones.
 */
export function withoutSignIns(area: TextArea): TextArea {
  const memory = createMemoryArea();
  const isSignIn = (namespace: string) => SIGN_INS.includes(namespace);
  const isOwned = (namespace: string, key: string) =>
    SIGN_INS.some((signIn) =>
      parseOwnedKeys(memory.read(signIn, OWNED_KEYS))[namespace]?.includes(key),
    );
  const areaOf = (namespace: string, key: string) =>
    isSignIn(namespace) || isOwned(namespace, key) ? memory : area;
  return {
    read: (namespace, key) => areaOf(namespace, key).read(namespace, key),
    write: (namespace, key, value) => areaOf(namespace, key).write(namespace, key, value),
    remove(namespace, key) {
      memory.remove(namespace, key);
      area.remove(namespace, key);
    },
    list: (namespace) => ({
      ...(!isSignIn(namespace) && area.list(namespace)),
      ...memory.list(namespace),
    }),
    follow: (report) =>
      area.follow?.((change) => {
        if (areaOf(change.namespace, change.key) === area) report(change);
      }),
  };
}

function parseOwnedKeys(text: string | null): Record<string, string[] | undefined> {
  try {
    return JSON.parse(text ?? "{}") ?? {};
  } catch {
    return {};
  }
}
