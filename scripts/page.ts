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

/** How the toolkit's modules become a page; the development page, the build and the tests share it. */
export const page = {
  root: fileURLToPath(new URL("..", import.meta.url)),
  resolve: {
    alias: { "react-native": "react-native-web" },
    extensions: [".web.tsx", ".web.ts", ".tsx", ".ts", ".mjs", ".js", ".json"],
    dedupe: ["react", "react-dom"],
  },
  plugins: [developmentFlag, withoutLists],
} satisfies UserConfig;
