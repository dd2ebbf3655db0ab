/** The operations that need no screen, which are loaded together. */
export { backgroundRefresh, runInBackground } from "./background";
export { getLoginProtocol } from "./protocol";
