import "./host/install";
import { Root } from "@sunvale/app/root";
import { getHost } from "@sunvale/host/current";

getHost().appRegistry.registerComponent("KiteframeApp", () => Root);
