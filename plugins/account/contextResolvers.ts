import {
  getMappedContext,
  getTypeFromContext,
  getValueFromStorage,
} from "@sunvale/foundation/storage/contextReferences";
import { isEmpty } from "@sunvale/foundation/values/isEmpty";
import { log_error } from "./loggers";

interface Resolver {
  /** Null when nobody knows the value. */
  resolveAnyValue(reference: string): Promise<unknown>;
}

/** By the type of the references that each resolver knows; "default" knows those without one. */
type ContextMapping = Partial<Record<string, Resolver>>;

/** Knows the values of context keys. */
export class CtxResolver implements Resolver {
  async resolveAnyValue(reference: string): Promise<unknown> {
    const value = await getMappedContext(reference, getValueFromStorage);
    return isEmpty(value) ? null : value;
  }
}

/** Hands each reference in a value to the resolver of its type. */
export class MappingResolver {
  private readonly contextMapping: ContextMapping | undefined;

  constructor({ contextMapping }: { contextMapping?: ContextMapping }) {
    this.contextMapping = contextMapping;
  }

  async resolveStringValue(value: unknown): Promise<string | null> {
    const resolved = await this.resolveAnyValue(value);
    return typeof resolved === "string" ? resolved : null;
  }

  resolveAnyValue(value: unknown): Promise<unknown> {
    return getMappedContext(value, (reference) => this.resolve(reference));
  }

  async resolve(reference: string): Promise<unknown> {
    const type = getTypeFromContext(reference);
    const resolver = this.getResolverFromMapping(type);
    if (resolver) return resolver.resolveAnyValue(reference);
    log_error(`resolve: can not resolve resolver for key: ${type}`);
    return reference;
  }

  getResolverFromMapping(type: string | undefined): Resolver | null {
    return this.contextMapping?.[type || "default"] ?? null;
  }
}

export const getDefaultMappingResolvers = (): ContextMapping => ({ ctx: new CtxResolver() });

export const getDefaultResolver = () =>
  new MappingResolver({ contextMapping: getDefaultMappingResolvers() });
