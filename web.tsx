import "@sunvale/host/install";
import { loadAppleTVParts } from "@sunvale/app/creation/appleTVParts";
import { loadMobileParts } from "@sunvale/app/creation/mobileParts";
import { startApp } from "@sunvale/app/entry";
import { getHost } from "@sunvale/host/current";
import { isTV, isTvOSPlatform } from "@sunvale/host/platform";

function start(): void {
  const rootTag = document.getElementById("root");
  if (!rootTag) throw new Error("The page has no root element");
  startApp();
  getHost().appRegistry.runApplication("KiteframeApp", { rootTag });
}

if (isTvOSPlatform()) loadAppleTVParts().then(start);
else if (isTV()) start();
else loadMobileParts().then(start);
