import { createBrowserHost } from "./browser/browserHost";
import { installHost } from "./current";

installHost(createBrowserHost());
