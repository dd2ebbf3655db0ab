import { type RunningDemoService, startDemoService } from "@sunvale/demo/service";
import type { Browser } from "playwright";
import { afterAll, beforeAll, vi } from "vitest";
import { bundleApp } from "../../scripts/bundle";
import { launchChromium } from "../../scripts/chromium";
import { loadBundle } from "./app";
import { focusedText } from "./focusMark";
import type { NativeDevice } from "./modules";
import { createViewer } from "./viewer";

export const TELEVISION = { isTV: true, screen: { width: 1920, height: 1080, isRTL: false } };

const FOLDERS = { android: ".cache/android", ios: ".cache/apple" };

/**
 * Call it once in a test file: it bundles the app for these devices, and starts a service and a browser that shows
 * their screens.
 */
export function nativeDevices(os: NativeDevice["os"]) {
  let bundle: string;
  let service: RunningDemoService;
  let browser: Browser;
  beforeAll(async () => {
    [bundle, service, browser] = await Promise.all([
      bundleApp(os, FOLDERS[os]),
      startDemoService(),
      launchChromium(),
    ]);
  });
  afterAll(() => Promise.all([browser?.close(), service?.close()]));

  return {
    getService: () => service,
    /** Starts the app on a new device. */
    async start(device: Pick<NativeDevice, "isTV" | "screen" | "link">) {
      const app = await loadBundle(bundle, { ...device, os, serviceOrigin: service.url });
      app.start();
      const viewer = createViewer(app.views, await browser.newPage({ viewport: device.screen }));
      const focused = () => focusedText(app.views);
      return {
        ...app,
        ...viewer,
        focused,
        /** Waits until a text is visible, and returns its place. */
        see: (text: string) =>
          vi.waitFor(
            async () => {
              const place = await viewer.findText(text);
              if (!place) throw new Error(`Nobody sees "${text}"`);
              return place;
            },
            { timeout: 30_000 },
          ),
        /** Presses a key until the element with this text has the focus. */
        async walkTo(text: string, press: () => unknown) {
          for (let attempt = 0; attempt < 20; attempt++) {
            const from = focused();
            if (from.includes(text)) return;
            await press();
            // A key does nothing while the next element is still loading: then it is pressed again.
            await vi
              .waitUntil(() => ![from, ""].includes(focused()), { timeout: 1000 })
              .catch(() => {});
          }
          throw new Error(`The focus does not reach "${text}", but "${focused()}"`);
        },
      };
    },
  };
}
