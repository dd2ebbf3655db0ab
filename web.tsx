import "./fonts";
import "./index";
import { fitTelevisionCanvas } from "@sunvale/host/canvas";
import { getHost } from "@sunvale/host/current";
import { isTV } from "@sunvale/host/platform";

const rootTag = document.getElementById("root");
if (!rootTag) throw new Error("The page has no root element");
if (isTV()) fitTelevisionCanvas();
getHost().appRegistry.runApplication("KiteframeApp", { rootTag });
