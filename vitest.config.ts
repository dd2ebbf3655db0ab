import { playwright } from "@vitest/browser-playwright";
import { defineConfig, type TestProjectInlineConfiguration } from "vitest/config";
import { BaseSequencer, type TestSpecification } from "vitest/node";
import { CHROMIUM_ARGUMENTS, findChromium } from "./scripts/chromium.ts";
import { page } from "./scripts/page.ts";

const exclude = ["**/node_modules/**", "dist/**", ".cache/**"];

/** These start much of the app, or change the page or a module for good. */
const NEED_OWN_PAGE = [
  "host/**/*.browser.test.tsx",
  "packages/app/**/*.browser.test.tsx",
  "packages/foundation/plugins/drawOnDemand.browser.test.tsx",
  "packages/rendering/screens/screens.browser.test.tsx",
  "plugins/mobile/web-view/webView.browser.test.tsx",
  "plugins/tv/top-menu/apple-tv/DefaultNavigation.browser.test.tsx",
];

/** Small files whose tests take long. */
const LONG = /host\/player\/film|e2e\/(android|apple|appleTV|home|phones|recovery)\./;

/** Vitest begins with the largest files. Small ones that take long would still run when all others have ended. */
class LongFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]) {
    const sorted = await super.sort(files);
    const isLong = ({ moduleId }: TestSpecification) => LONG.test(moduleId);
    return [...sorted.filter(isLong), ...sorted.filter((file) => !isLong(file))];
  }
}

/**
 * Vitest names the tests by their full paths, where Vite takes a folder's brackets for a pattern. Without a pattern of
 * their own, it would find their packages late, and reload the page.
 */
const testPage = {
  ...page,
  optimizeDeps: {
    ...page.optimizeDeps,
    entries: ["**/*.browser.test.tsx"],
    // Only a test's page needs it. Vite does not look again for packages where it has stored some before.
    include: [...page.optimizeDeps.include, "react-native-webview"],
  },
};

/** Vitest writes into what it gets, so each project gets its own. */
const inBrowser = () =>
  ({
    globalSetup: "demo/forTests.ts",
    // Each page keeps more than one core busy.
    maxWorkers: "40%",
    sequence: { groupOrder: 2 },
    testTimeout: 120_000,
    hookTimeout: 120_000,
    expect: { poll: { timeout: 20_000 } },
    browser: {
      enabled: true,
      headless: true,
      screenshotFailures: false,
      viewport: { width: 1920, height: 1080 },
      provider: playwright({
        launchOptions: { executablePath: findChromium(), args: CHROMIUM_ARGUMENTS },
      }),
      instances: [{ browser: "chromium" }],
    },
  }) satisfies TestProjectInlineConfiguration["test"];

// Whoever waits goes on as soon as it can: only a machine that has much to do needs all of these times.
export default defineConfig({
  test: {
    sequence: { sequencer: LongFirst },
    // Vitest reads this one only here.
    browser: { connectTimeout: 120_000 },
    projects: [
      {
        ...page,
        test: {
          name: "unit",
          environment: "node",
          // Starts faster than a process for each file.
          pool: "threads",
          include: ["**/*.test.{ts,tsx}"],
          exclude: [...exclude, "**/*.browser.test.tsx", "e2e/**"],
          server: { deps: { inline: [/react-native/] } },
          testTimeout: 30_000,
          expect: { poll: { timeout: 20_000 } },
        },
      },
      {
        test: {
          name: "e2e",
          environment: "node",
          include: ["e2e/**/*.test.ts"],
          globalSetup: "e2e/buildPage.ts",
          // Each test keeps more than one processor busy: its page, its browser and its service.
          maxWorkers: "65%",
          sequence: { groupOrder: 1 },
          // Films play in real time, which a machine that stops for seconds can miss: what fails twice is broken.
          retry: 1,
          testTimeout: 600_000,
          hookTimeout: 300_000,
          expect: { poll: { timeout: 30_000 } },
        },
      },
      {
        ...testPage,
        test: {
          ...inBrowser(),
          name: "browser",
          include: ["**/*.browser.test.tsx"],
          exclude: [...exclude, ...NEED_OWN_PAGE],
          // Loading the app anew for each file takes several times as long as the tests.
          isolate: false,
          setupFiles: "scripts/sharedPage.ts",
        },
      },
      {
        ...testPage,
        test: { ...inBrowser(), name: "own-page", include: NEED_OWN_PAGE, exclude },
      },
    ],
  },
});
