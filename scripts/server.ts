import { mkdir, readdir, rename } from "node:fs/promises";
import type { AddressInfo } from "node:net";
import { basename, join } from "node:path";
import { createDemoService, type DemoService } from "@sunvale/demo/service";
import { findDevice } from "@sunvale/host/browser/devices";
import { DEVICE_NAMES, isDeviceName, isPackedTelevision } from "@sunvale/host/devices";
import { build, type Connect, createServer, type Plugin, preview } from "vite";
import { packedPage, page } from "./page";

/** Makes the page reachable only from this machine. */
const HOST = "127.0.0.1";

export interface PageServer {
  url: string;
  service: DemoService;
  close(): Promise<void>;
}

/** The page as its developers see it: from its sources, reloaded at each change. */
export async function startDevelopmentPage(port: number): Promise<Omit<PageServer, "service">> {
  const server = await createServer({
    ...page,
    configFile: false,
    plugins: [...page.plugins, serviceFromSources()],
    server: { port, strictPort: true, host: HOST, cors: false },
  });
  await server.listen();
  return { url: urlOf(server.httpServer?.address()), close: () => server.close() };
}

/** The page as viewers get it, built before; whatever `answer` passes on goes to the demo service. */
export async function startBuiltPage(
  port: number,
  folder: string,
  answer?: Connect.NextHandleFunction,
): Promise<PageServer> {
  const service = createDemoService();
  const server = await preview({
    ...page,
    configFile: false,
    plugins: [...page.plugins, answering(service, answer)],
    build: { outDir: folder },
    preview: { port, strictPort: true, host: HOST, cors: false },
    appType: "mpa",
  });
  return { url: urlOf(server.httpServer.address()), service, close: () => server.close() };
}

/** Runs a module of the app in Node.js, with the browser version of React Native. */
export async function withModule<Module, Result>(
  path: string,
  use: (module: Module) => Result,
): Promise<Awaited<Result>> {
  const server = await createServer({
    ...page,
    configFile: false,
    appType: "custom",
    optimizeDeps: { noDiscovery: true },
    server: { middlewareMode: true, ws: false },
  });
  try {
    return await use((await server.ssrLoadModule(path)) as Module);
  } finally {
    await server.close();
  }
}

/** Writes source maps only into a folder of their own, if there is one, since whoever gets the page must not get them. */
export async function buildPage(folder: string, maps?: string): Promise<void> {
  const device = process.env.VITE_DEVICE;
  // A page for no known device would stay black in a television's package.
  if (device && !isDeviceName(device))
    throw new Error(`VITE_DEVICE has to be one of ${DEVICE_NAMES.join(", ")}`);
  // A test runner sets another value, with which React's development version would be built into the page.
  const environment = process.env.NODE_ENV;
  process.env.NODE_ENV = "production";
  const isPacked = isPackedTelevision(findDevice([device]));
  await build({
    ...page,
    configFile: false,
    logLevel: "warn",
    base: "./",
    plugins: [...page.plugins, ...(isPacked ? [packedPage(device)] : [])],
    build: {
      outDir: folder,
      emptyOutDir: true,
      sourcemap: maps ? "hidden" : false,
      chunkSizeWarningLimit: 1000,
      license: { fileName: "licenses.md" },
      // Televisions never update their browser.
      target: "chrome68",
      // Silences warnings about "use client", which React Native's packages contain.
      rolldownOptions: { checks: { moduleLevelDirective: false } },
    },
  }).finally(() => {
    if (environment === undefined) delete process.env.NODE_ENV;
    else process.env.NODE_ENV = environment;
  });
  if (maps) await moveMaps(folder, maps);
}

async function moveMaps(from: string, to: string): Promise<void> {
  await mkdir(to, { recursive: true });
  for (const file of await readdir(from, { recursive: true })) {
    if (file.endsWith(".map")) await rename(join(from, file), join(to, basename(file)));
  }
}

/** Lets the demo service handle its own paths, and the page's server all others. */
function answering(service: DemoService, first: Connect.NextHandleFunction = passOn): Plugin {
  const answer: Connect.NextHandleFunction = (request, response, next) => {
    if (!service.handle(request, response)) next();
  };
  return {
    name: "demo-service",
    configurePreviewServer({ middlewares }) {
      middlewares.use(first).use(answer);
    },
  };
}

/**
 * Does the same with the service's own sources. The service holds sign-ins and hearts in its memory, so it is
 * created again only when its code changes.
 */
function serviceFromSources(): Plugin {
  let service: Promise<DemoService> | undefined;
  return {
    name: "demo-service-from-sources",
    configureServer(server) {
      const create = async () => {
        const module = await server.ssrLoadModule("/demo/service.ts");
        return (module as typeof import("@sunvale/demo/service")).createDemoService();
      };
      server.middlewares.use((request, response, next) => {
        service ??= create();
        service
          .then((current) => {
            if (!current.handle(request, response)) next();
          })
          .catch(next);
      });
    },
    hotUpdate({ file, modules, server }) {
      // Only the service's modules run outside the page. The catalogue's titles and summaries are in text files.
      const isItsOwn = modules.length > 0 || file.endsWith(".txt");
      if (this.environment.name !== "ssr" || !isItsOwn) return;
      this.environment.moduleGraph.invalidateAll();
      service = undefined;
      server.environments.client.hot.send({ type: "full-reload" });
    },
  };
}

const passOn: Connect.NextHandleFunction = (_request, _response, next) => next();

function urlOf(address: AddressInfo | string | null | undefined): string {
  if (!address || typeof address === "string") throw new Error("The page's server has no port");
  return `http://localhost:${address.port}/`;
}
