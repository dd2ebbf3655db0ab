import type { NetworkService } from "../contract";

const REQUEST_TIMEOUT = 15_000;
/** After these times the page asks again. */
const WHEN_REACHED = 60_000;
const WHEN_NOT = 5_000;

/** A connection alone reaches nothing: whether the page's own server answers tells more. */
export const network: NetworkService = {
  subscribe(listener) {
    let timer: ReturnType<typeof setTimeout> | undefined;
    let round = 0;
    let told = "";

    const tell = (isInternetReachable: boolean | null) => {
      const isConnected = navigator.onLine;
      const type = isConnected ? "other" : "none";
      const report = { type, isConnected, isInternetReachable, details: {} };
      if (told === JSON.stringify(report)) return;
      told = JSON.stringify(report);
      listener(report);
    };
    const check = async () => {
      clearTimeout(timer);
      round += 1;
      const thisRound = round;
      const isReached = navigator.onLine && (await pageAnswers());
      if (thisRound !== round) return;
      tell(isReached);
      timer = setTimeout(check, isReached ? WHEN_REACHED : WHEN_NOT);
    };

    window.addEventListener("online", check);
    window.addEventListener("offline", check);
    if (navigator.onLine) tell(null);
    check();
    return () => {
      window.removeEventListener("online", check);
      window.removeEventListener("offline", check);
      clearTimeout(timer);
      round += 1;
    };
  },
};

async function pageAnswers(): Promise<boolean> {
  const { href, protocol } = window.location;
  // A page that lies on the device itself has no server.
  if (!protocol.startsWith("http")) return true;
  const abort = new AbortController();
  const timeout = setTimeout(() => abort.abort(), REQUEST_TIMEOUT);
  try {
    await fetch(href, { method: "HEAD", cache: "no-store", signal: abort.signal });
    return true;
  } catch {
    return false;
  } finally {
    clearTimeout(timeout);
  }
}
