import { createBrowserHost } from "./browser/browserHost";
import { installHost } from "./current";

// The toolkit's animations stop through the first name; televisions older than the second one are still in use.
Object.assign(window, { global: window, globalThis: window });
installHost(createBrowserHost());
