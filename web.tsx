/*
 * Starts the app in the page's root element, first loading the creation parts that the platform
 * calls for; a TV other than tvOS loads none here.
 */
import "@sunvale/host/install";
import { loadAppleTVParts } from "@sunvale/app/creation/appleTVParts";
import { loadMobileParts } from "@sunvale/app/creation/mobileParts";
import { startApp } from "@sunvale/app/entry";
import { registerBackHandlerPolyfill } from "@sunvale/host/browser/backHandlerPolyfill";
import { getHost } from "@sunvale/host/current";
import { isTV, isTvOSPlatform } from "@sunvale/host/platform";

function start(): void {
  const rootTag = document.getElementById("root");
  if (!rootTag) throw new Error("The page has no root element");
  registerBackHandlerPolyfill();
  startApp();
  getHost().appRegistry.runApplication("KiteframeApp", { rootTag });
}

/** A new build may replace the files of a page while it starts. Loaded anew, the page has the newest. */
function loadAnew(failure: unknown): void {
  const [visit] = performance.getEntriesByType("navigation");
  // Rethrowing after a reload keeps a lasting failure from reloading the page forever.
  if (visit instanceof PerformanceNavigationTiming && visit.type === "reload") throw failure;
  window.location.reload();
}

// On mobile, `loadAnew` is the second argument of `then`, so it handles a failed load but not an
// error thrown by `start`.
if (isTvOSPlatform()) loadAppleTVParts().then(start);
else if (isTV()) start();
else loadMobileParts().then(start, loadAnew);
