/*
 * Creates the native host and installs it as soon as it is imported.
 */
import { installHost } from "./current";
import { createNativeHost } from "./native/nativeHost";

installHost(createNativeHost());
