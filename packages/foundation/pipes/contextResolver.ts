import type { PipesContextKey } from "@sunvale/config/formats";
import { orvoPipesClientLogger } from "../logging/loggers";
import { getNamespaceAndKey } from "../storage/contextKeyAddress";

export interface ContextResolver {
  resolve(key: string): unknown;
}

/**
 * Lets plugins provide the values of context keys. A key whose namespace is the name of a resolver belongs to that
 * resolver.
 */
export class GeneralContextResolver {
  private static instance: GeneralContextResolver | undefined;
  private readonly resolvers = new Map<string, ContextResolver>();

  static getInstance(): GeneralContextResolver {
    GeneralContextResolver.instance ??= new GeneralContextResolver();
    return GeneralContextResolver.instance;
  }

  addResolver(name: string, resolver: ContextResolver): void {
    this.resolvers.set(name, resolver);
  }

  removeResolver(name: string): void {
    this.resolvers.delete(name);
  }

  /** The values by key. Keys that no resolver knows are left out, so that stored values are used for them. */
  async resolveContext(keys: readonly PipesContextKey[]): Promise<Record<string, unknown>> {
    const resolved: Record<string, unknown> = {};
    for (const { key } of keys) {
      const { namespace, key: name } = getNamespaceAndKey(key);
      try {
        const value = await this.resolvers.get(namespace)?.resolve(name);
        if (value !== null && value !== undefined) resolved[key] = value;
      } catch (error) {
        orvoPipesClientLogger.error({
          message: `Nothing resolves the context key ${key}`,
          exception: error,
        });
      }
    }
    return resolved;
  }
}
