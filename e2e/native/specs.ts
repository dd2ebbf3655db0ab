/*
 * Finds out how native modules may be called by parsing the specification files in the installed
 * packages with React Native's codegen. Files are first narrowed down by name and content, then
 * parsed, and their methods are gathered by module name. The work is synchronous and nothing is
 * cached, so each call reads the files again.
 */
import { readdirSync, readFileSync } from "node:fs";
import { createRequire } from "node:module";
import { dirname, join } from "node:path";
import { FlowParser } from "@react-native/codegen/lib/parsers/flow/parser.js";
import { TypeScriptParser } from "@react-native/codegen/lib/parsers/typescript/parser.js";

/**
 * ES modules have no `require` of their own; this one resolves each package's `package.json` to
 * find its folder.
 */
const require = createRequire(import.meta.url);

/** The packages whose native modules the app uses, and the files that describe them. */
const SPECS = {
  "react-native": "src/private/specs_DEPRECATED/modules",
  "react-native-safe-area-context": "src/specs",
  "react-native-webview": "src",
  "@react-native-community/netinfo": "src/internal",
};

export interface OperationSpec {
  /** The exact number of arguments; devices reject any other. */
  parameters: number;
  isAsync: boolean;
}

type ModuleSpec = Map<string, OperationSpec>;

/** Reads the operations of native modules from React Native's own specifications, by the module's name. */
export function readSpecs(os: "android" | "ios"): Map<string, ModuleSpec> {
  const specs = new Map<string, ModuleSpec>();
  // Matches the files of the other platform: for "ios", a name like `PanelAndroid.js` is skipped,
  // while `Panel.js` counts for both.
  const others = os === "android" ? /IOS\.|\.ios\./ : /Android\.|\.android\./;
  for (const [name, folder] of Object.entries(SPECS)) {
    const path = join(dirname(require.resolve(`${name}/package.json`)), folder);
    for (const file of readdirSync(path)) {
      if (!/\.[jt]sx?$/.test(file) || file.endsWith(".d.ts") || others.test(file)) continue;
      // A cheap test before the costly parsing. The text also matches `getEnforcing`.
      if (!readFileSync(join(path, file), "utf8").includes("TurboModuleRegistry.get")) continue;
      const parser = /\.jsx?$/.test(file) ? new FlowParser() : new TypeScriptParser();
      for (const module of Object.values(parser.parseFile(join(path, file)).modules)) {
        if (module.type !== "NativeModule") continue;
        const methods = module.spec.methods.map(({ name: method, typeAnnotation }) => {
          // An optional method's function type is wrapped in a nullable annotation, which has to
          // be opened first.
          const { params, returnTypeAnnotation } =
            "typeAnnotation" in typeAnnotation ? typeAnnotation.typeAnnotation : typeAnnotation;
          const isAsync = returnTypeAnnotation.type === "PromiseTypeAnnotation";
          return [method, { parameters: params.length, isAsync }] as const;
        });
        specs.set(module.moduleName, new Map(methods));
      }
    }
  }
  return specs;
}
