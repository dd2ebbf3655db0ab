import type { UserConfig } from "vite";

/** How the toolkit's modules become a page; the development page, the build and the tests share it. */
export const page = {
  resolve: {
    alias: { "react-native": "react-native-web" },
    extensions: [".web.tsx", ".web.ts", ".tsx", ".ts", ".mjs", ".js", ".json"],
    dedupe: ["react", "react-dom"],
  },
  define: { __DEV__: JSON.stringify(process.env.NODE_ENV !== "production") },
} satisfies UserConfig;
