import { createMemoryArea, type TextArea } from "../itemStorage";

/** The namespaces that hold tokens. */
const SIGN_INS = ["kiteframe-login-flow", "orvo_login_plugin_oauth_tv_2_0"];

/** Keeps sign-ins in memory only: the next person at this browser could read stored ones. */
export function withoutSignIns(area: TextArea): TextArea {
  const memory = createMemoryArea();
  const isSignIn = (namespace: string) => SIGN_INS.includes(namespace);
  const areaOf = (namespace: string) => (isSignIn(namespace) ? memory : area);
  return {
    read: (namespace, key) => areaOf(namespace).read(namespace, key),
    write: (namespace, key, value) => areaOf(namespace).write(namespace, key, value),
    remove: (namespace, key) => areaOf(namespace).remove(namespace, key),
    list: (namespace) => areaOf(namespace).list(namespace),
    follow: (report) =>
      area.follow?.((change) => {
        if (!isSignIn(change.namespace)) report(change);
      }),
  };
}
