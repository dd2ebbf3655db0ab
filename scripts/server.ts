import type { AddressInfo } from "node:net";
import { build, createServer, type Plugin, preview } from "vite";
import { answerDemoRequests } from "./demoService";
import { page } from "./page";

/** Only this machine reaches the page. */
const HOST = "127.0.0.1";

export interface PageServer {
  url: string;
  close(): Promise<void>;
}

/** The page as its developers see it: from its sources, reloaded at each change. */
export async function startDevelopmentPage(port: number): Promise<PageServer> {
  const server = await createServer({
    ...page,
    configFile: false,
    plugins: [...page.plugins, demoService],
    server: { port, strictPort: true, host: HOST },
  });
  await server.listen();
  return { url: urlOf(server.httpServer?.address()), close: () => server.close() };
}

/** The page as viewers get it, built before. */
export async function startBuiltPage(port: number, folder: string): Promise<PageServer> {
  const server = await preview({
    ...page,
    configFile: false,
    plugins: [...page.plugins, demoService],
    build: { outDir: folder },
    preview: { port, strictPort: true, host: HOST },
  });
  return { url: urlOf(server.httpServer.address()), close: () => server.close() };
}

export async function buildPage(folder: string): Promise<void> {
  // A test runner's own value would put the toolkit's development edition on the page.
  const environment = process.env.NODE_ENV;
  process.env.NODE_ENV = "production";
  await build({
    ...page,
    configFile: false,
    logLevel: "warn",
    build: {
      outDir: folder,
      emptyOutDir: true,
      // Televisions keep the browser that they were sold with.
      target: "chrome68",
      // The toolkit marks its modules for servers, which this page has none of.
      rolldownOptions: { checks: { moduleLevelDirective: false } },
    },
  }).finally(() => {
    if (environment === undefined) delete process.env.NODE_ENV;
    else process.env.NODE_ENV = environment;
  });
}

const demoService: Plugin = {
  name: "demo-service",
  configureServer: ({ middlewares }) => void middlewares.use(answerDemoRequests()),
  configurePreviewServer: ({ middlewares }) => void middlewares.use(answerDemoRequests()),
};

function urlOf(address: AddressInfo | string | null | undefined): string {
  if (!address || typeof address === "string") throw new Error("The page's server has no port");
  return `http://localhost:${address.port}/`;
}
