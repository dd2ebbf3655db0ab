import { fileURLToPath } from "node:url";
import { build, type HtmlTagDescriptor, type Plugin, type UserConfig } from "vite";

const developmentFlag: Plugin = {
  name: "development-flag",
  config: (_, { command }) => ({ define: { __DEV__: JSON.stringify(command === "serve") } }),
};

/** React Native's `Animated` imports its scrolling lists, which the app never uses. */
const withoutLists: Plugin = {
  name: "without-lists",
  enforce: "pre",
  load: (id) =>
    /\/Animated(Flat|Section)List\.js$/.test(id) ? "export default undefined;" : undefined,
};

const OLD_BROWSERS = fileURLToPath(new URL("../host/browser/oldBrowsers.js", import.meta.url));

/** Bundles a single script that needs no modules and runs before all others. Its packages' licences come with it. */
async function bundleForOldBrowsers() {
  const name = "old-browsers";
  const built = await build({
    configFile: false,
    logLevel: "warn",
    build: {
      write: false,
      target: "chrome68",
      license: { fileName: `${name}.licenses.md` },
      lib: {
        entry: OLD_BROWSERS,
        formats: ["iife"],
        name: "oldBrowsers",
        fileName: () => `${name}.js`,
      },
    },
  });
  const [result] = [built].flat();
  if (!result || !("output" in result))
    throw new Error("The script for old browsers was not built");
  return result.output;
}

/** Televisions never update their browser. The features that old ones lack are loaded first, and only there. */
const forOldBrowsers: Plugin = {
  name: "for-old-browsers",
  apply: "build",
  async generateBundle() {
    for (const file of await bundleForOldBrowsers()) {
      const source = file.type === "chunk" ? file.code : file.source;
      this.emitFile({ type: "asset", fileName: file.fileName, source });
    }
  },
  // The newest of the features in the script: a browser with it has all others.
  transformIndexHtml: () => [
    {
      tag: "script",
      children:
        "Promise.withResolvers || document.write('<script src=\"./old-browsers.js\"><\\/script>')",
    },
  ],
};

/**
 * For televisions that keep the page in their own storage: browsers refuse modules from there, so the page gets one
 * plain script.
 */
export const packedPage = (device?: string): Plugin => ({
  name: "packed-page",
  config: () => ({
    build: {
      assetsDir: "",
      chunkSizeWarningLimit: 3000,
      rolldownOptions: {
        output: { format: "iife", codeSplitting: false },
        // Vite's function for loading pieces reads its own address, which only modules have.
        checks: { emptyImportMeta: false },
      },
    },
  }),
  transformIndexHtml: {
    order: "post",
    handler: (html) => ({
      html: html.replace('type="module" crossorigin', "defer"),
      tags: device === "samsung_tv" ? [SAMSUNG_INTERFACES] : [],
    }),
  },
});

/** Without this script of the television, the page has no `webapis`. */
const SAMSUNG_INTERFACES: HtmlTagDescriptor = {
  tag: "script",
  attrs: { src: "$WEBAPIS/webapis/webapis.js" },
  injectTo: "head-prepend",
};

/** Modules for browsers take precedence over those for devices. */
const EXTENSIONS = [".web.tsx", ".web.ts", ".web.js", ".tsx", ".ts", ".mjs", ".js", ".json"];

/**
 * The configuration for bundling React Native's modules for browsers, shared by the development page, the build and
 * the tests.
 */
export const page = {
  root: fileURLToPath(new URL("..", import.meta.url)),
  resolve: {
    alias: { "react-native": "react-native-web" },
    extensions: EXTENSIONS,
    dedupe: ["react", "react-dom"],
  },
  // The development server bundles packages separately, with its own settings.
  optimizeDeps: {
    // Vite would find these only once a page asks for them, and might reload that page.
    include: ["youboralib", "youbora-adapter-shaka", "youbora-adapter-videojs"],
    rolldownOptions: { resolve: { extensions: EXTENSIONS } },
  },
  plugins: [developmentFlag, withoutLists, forOldBrowsers],
} satisfies UserConfig;
