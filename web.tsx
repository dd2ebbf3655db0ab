import "./fonts";
import "./index";
import { getHost } from "@sunvale/host/current";

const rootTag = document.getElementById("root");
if (!rootTag) throw new Error("The page has no root element");
getHost().appRegistry.runApplication("KiteframeApp", { rootTag });
