import type { PipesContextKey } from "@sunvale/config/formats";
import { orvoPipesClientLogger } from "../logging/loggers";
import { getNamespaceAndKey } from "../storage/contextKeyAddress";

export interface ContextResolver {
  resolve(key: string): unknown;
}

/** Plugins answer for context keys here: a key whose namespace is a resolver's name is that resolver's. */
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

  /** The values by key; what no resolver knows is left out, so that stored values stay. */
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
