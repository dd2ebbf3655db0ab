import "./browser/fonts";
import { createBrowserHost } from "./browser/browserHost";
import { fitTelevisionCanvas } from "./browser/canvas";
import { installHost } from "./current";
import { isTV } from "./platform";

// The toolkit's animations need the global object under this name when they stop.
Object.assign(window, { global: window });
installHost(createBrowserHost());
// Has to run before the app starts, since the toolkit keeps the first window size that it reads.
if (isTV()) fitTelevisionCanvas();
