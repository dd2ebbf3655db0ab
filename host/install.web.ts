import { createBrowserHost } from "./browser/browserHost";
import { installHost } from "./current";

// The toolkit's animations look for the page under this name when they are stopped.
Object.assign(window, { global: window });
installHost(createBrowserHost());
