import { fileURLToPath } from "node:url";
import type { Plugin, UserConfig } from "vite";

const developmentFlag: Plugin = {
  name: "development-flag",
  config: (_, { command }) => ({ define: { __DEV__: JSON.stringify(command === "serve") } }),
};

/** How the toolkit's modules become a page; the development page, the build and the tests share it. */
export const page = {
  root: fileURLToPath(new URL("..", import.meta.url)),
  resolve: {
    alias: { "react-native": "react-native-web" },
    extensions: [".web.tsx", ".web.ts", ".tsx", ".ts", ".mjs", ".js", ".json"],
    dedupe: ["react", "react-dom"],
  },
  plugins: [developmentFlag],
} satisfies UserConfig;
