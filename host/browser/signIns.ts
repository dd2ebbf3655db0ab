import { createMemoryArea, type TextArea } from "../itemStorage";

/** Where tokens lie. */
const SIGN_INS = ["kiteframe-login-flow", "orvo_login_plugin_oauth_tv_2_0"];

/** Has a page forget who was signed in: whoever uses the browser next could read it. */
export function withoutSignIns(area: TextArea): TextArea {
  const memory = createMemoryArea();
  const areaOf = (namespace: string) => (SIGN_INS.includes(namespace) ? memory : area);
  return {
    read: (namespace, key) => areaOf(namespace).read(namespace, key),
    write: (namespace, key, value) => areaOf(namespace).write(namespace, key, value),
    remove: (namespace, key) => areaOf(namespace).remove(namespace, key),
    list: (namespace) => areaOf(namespace).list(namespace),
  };
}
