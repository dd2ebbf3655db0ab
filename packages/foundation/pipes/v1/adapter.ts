/*
 * Puts a promise in front of an engine that answers through a callback. The adapter is given a
 * function that makes engines, and bootstrap has to run it with the providers before a request can
 * be passed on. The promise wrapper then turns the code and response of each answer into a
 * resolved or rejected promise.
 */
import type { FeedAnswer } from "../v2Client";
import type { Engine, EngineAnswer } from "./engine";

type Bootstrapper = (providers: readonly unknown[]) => Engine;

/** Holds the engine for the current providers. */
export class OrvoPipesAdapter {
  private readonly bootstrapper: Bootstrapper;
  private engine: Engine | undefined;

  constructor(options?: { bootstrapper?: Bootstrapper }) {
    if (typeof options?.bootstrapper !== "function") {
      throw new Error("OrvoPipesAdapter requires a bootstrapper function as argument");
    }
    this.bootstrapper = options.bootstrapper;
  }

  bootstrap(cachedProviders: readonly unknown[]): void {
    this.engine = this.bootstrapper(cachedProviders);
  }

  get(url: string, callback: (answer: EngineAnswer) => void): void {
    if (!this.engine) {
      throw new Error(
        "OrvoPipes engine is not bootstrapped: was bootstrap called with the cached providers?",
      );
    }
    this.engine.get(url, callback);
  }
}

/** The engine with the same interface as the client for later layouts. */
export const getPipesAsPromise = (adapter: Pick<OrvoPipesAdapter, "get">) => ({
  get: (url: string) =>
    new Promise<FeedAnswer>((resolve, reject) => {
      // If the adapter throws here, for example before bootstrap, the promise rejects.
      adapter.get(url, ({ code, response }) => {
        // A code given as the text "200" passes too. A null response rejects even with code 200,
        // and the error made here takes its place.
        if (Number(code) === 200 && response) resolve({ response, code: 200 });
        else reject(response ?? new Error("The provider answers with nothing"));
      });
    }),
  async post(url: string, params?: Record<string, unknown>): Promise<FeedAnswer> {
    const error = new Error("pipesV1 does not support POST request");
    throw Object.assign(error, { context: { url, params } });
  },
});
