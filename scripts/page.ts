import { readFile } from "node:fs/promises";
import { fileURLToPath } from "node:url";
import type { Plugin, UserConfig } from "vite";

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

const POLYFILLS = new URL("../node_modules/core-js-bundle/minified.js", import.meta.url);

/** Televisions keep the browser that they were sold with. What it lacks is loaded first, and only there. */
const forOldBrowsers: Plugin = {
  name: "for-old-browsers",
  apply: "build",
  async generateBundle() {
    const source = await readFile(POLYFILLS);
    this.emitFile({ type: "asset", fileName: "old-browsers.js", source });
  },
  transformIndexHtml: () => [
    {
      tag: "script",
      children: "[].toSorted || document.write('<script src=\"/old-browsers.js\"><\\/script>')",
    },
  ],
};

/** How the toolkit's modules become a page; the development page, the build and the tests share it. */
export const page = {
  root: fileURLToPath(new URL("..", import.meta.url)),
  resolve: {
    alias: { "react-native": "react-native-web" },
    extensions: [".web.tsx", ".web.ts", ".tsx", ".ts", ".mjs", ".js", ".json"],
    dedupe: ["react", "react-dom"],
  },
  plugins: [developmentFlag, withoutLists, forOldBrowsers],
} satisfies UserConfig;
