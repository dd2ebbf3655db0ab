import { fileURLToPath } from "node:url";
import { build, type Plugin, type UserConfig } from "vite";

const developmentFlag: Plugin = {
  name: "development-flag",
  config: (_, { command }) => ({ define: { __DEV__: JSON.stringify(command === "serve") } }),
};

/** The toolkit's animations bring its scrolling lists along, which the app never draws. */
const withoutLists: Plugin = {
  name: "without-lists",
  enforce: "pre",
  load: (id) =>
    /\/Animated(Flat|Section)List\.js$/.test(id) ? "export default undefined;" : undefined,
};

const OLD_BROWSERS = fileURLToPath(new URL("../host/browser/oldBrowsers.js", import.meta.url));

/** One script that needs no modules and runs before everything else. */
async function bundleForOldBrowsers(): Promise<string> {
  const built = await build({
    configFile: false,
    logLevel: "warn",
    build: {
      write: false,
      target: "chrome68",
      lib: { entry: OLD_BROWSERS, formats: ["iife"], name: "oldBrowsers" },
    },
  });
  const [result] = [built].flat();
  const script = result && "output" in result ? result.output[0] : undefined;
  if (!script) throw new Error("The script for old browsers was not built");
  return script.code;
}

/** Televisions keep the browser that they were sold with. What it lacks is loaded first, and only there. */
const forOldBrowsers: Plugin = {
  name: "for-old-browsers",
  apply: "build",
  async generateBundle() {
    const source = await bundleForOldBrowsers();
    this.emitFile({ type: "asset", fileName: "old-browsers.js", source });
  },
  // Of all that the script brings, browsers have this for the shortest time.
  transformIndexHtml: () => [
    {
      tag: "script",
      children:
        "Promise.withResolvers || document.write('<script src=\"/old-browsers.js\"><\\/script>')",
    },
  ],
};

/** What the app and its packages have for pages takes the place of what they have for devices. */
const EXTENSIONS = [".web.tsx", ".web.ts", ".web.js", ".tsx", ".ts", ".mjs", ".js", ".json"];

/** How the toolkit's modules become a page; the development page, the build and the tests share it. */
export const page = {
  root: fileURLToPath(new URL("..", import.meta.url)),
  resolve: {
    alias: { "react-native": "react-native-web" },
    extensions: EXTENSIONS,
    dedupe: ["react", "react-dom"],
  },
  // The development page's packages are bundled on their own.
  optimizeDeps: { rolldownOptions: { resolve: { extensions: EXTENSIONS } } },
  plugins: [developmentFlag, withoutLists, forOldBrowsers],
} satisfies UserConfig;
