/** The operations that need no screen, which are loaded together. */
export { backgroundRefresh, renewTokens, runInBackground } from "./background";
export { getLoginProtocol } from "./protocol";
