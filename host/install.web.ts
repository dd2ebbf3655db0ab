import "./browser/fonts";
import { createBrowserHost } from "./browser/browserHost";
import { fitTelevisionCanvas } from "./browser/canvas";
import { installHost } from "./current";
import { isTV } from "./platform";

// The toolkit's animations look for the page under this name when they are stopped.
Object.assign(window, { global: window });
installHost(createBrowserHost());
// Before the app is there: the toolkit remembers the size that it is first asked for.
if (isTV()) fitTelevisionCanvas();
