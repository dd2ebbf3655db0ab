/*
 * Looks up the provider that a request names, gives it a bridge to answer through and passes the
 * status and response on to the responder. Success, failure, an unknown name and the timeout all
 * end in the same answer function, whose flag lets only the first of them through.
 */
import { NETWORK_TIMEOUT } from "../../http/constants";
import { moduleOperation } from "../../plugins/operations";
import { atob } from "../../values/base64";
import { memberOf } from "../../values/memberOf";
import generalProvider from "./generalProvider";
import type { NativeBridge, ProviderBridge } from "./providerBridge";

export interface ProviderRequest {
  params: { provider: string };
  query: Record<string, string>;
}

interface Responder {
  response(answer: unknown): { code(status: number): void };
}

/** Feeds from the web have no provider of their own, so the general one reads them. */
const webFeeds = {
  name: "kestova",
  // Reverses the engine's encoding: percent decoding first, then Base64. The rest of the query,
  // such as its type, is passed on unchanged.
  handler: (bridge: ProviderBridge) => (query: Record<string, string>) =>
    generalProvider.handler(bridge)({
      ...query,
      url: atob(decodeURIComponent(query.url ?? "")),
    }),
};

/** Finds the provider for a request, and makes sure that each request is answered exactly once. */
export function createRouterForProviders(
  providers: readonly unknown[],
  nativeBridge: NativeBridge,
) {
  return {
    async handler({ params, query }: ProviderRequest, responder: Responder): Promise<void> {
      let isAnswered = false;
      const answer = (status: number) => (response: unknown) => {
        if (isAnswered) return;
        isAnswered = true;
        // The timer is declared further down, which works because nothing answers before it is
        // set.
        clearTimeout(timer);
        responder.response(response).code(status);
      };
      const fail = answer(500);
      const timer = setTimeout(
        () => answer(408)({ message: `The provider ${params.provider} does not answer` }),
        NETWORK_TIMEOUT,
      );

      const named = (provider: unknown) => memberOf(provider, "name") === params.provider;
      // The built-in reader comes last, so a provider in the list with the same name takes
      // precedence.
      const provider = [...providers, webFeeds].find(named);
      const handler = moduleOperation(provider, "handler");
      if (!handler) return answer(404)({ message: `No provider is named ${params.provider}` });
      try {
        const bridge: ProviderBridge = {
          ...nativeBridge,
          sendResponse: answer(200),
          throwError: fail,
        };
        const handle = handler(bridge);
        // Awaiting the result brings a rejected promise to the catch below, where it becomes a
        // 500. If the provider has already answered, that failure is dropped.
        if (typeof handle === "function") await handle(query);
      } catch (error) {
        fail(error);
      }
    },
  };
}
