import { ownMember } from "@sunvale/config/values/ownMember";
import {
  getMappedContext,
  getTypeFromContext,
  getValueFromStorage,
} from "@sunvale/foundation/storage/contextReferences";
import { isEmpty } from "@sunvale/foundation/values/isEmpty";
import { log_error } from "./loggers";

interface Resolver {
  /** Null when the value is unknown. */
  resolveAnyValue(reference: string): Promise<unknown>;
}

/** A resolver for each type of reference; "default" is for references without a type. */
type ContextMapping = Partial<Record<string, Resolver>>;

export class CtxResolver implements Resolver {
  async resolveAnyValue(reference: string): Promise<unknown> {
    const value = await getMappedContext(reference, getValueFromStorage);
    return isEmpty(value) ? null : value;
  }
}

/** Replaces the references in a value, each by the resolver of its type. */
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
    return ownMember(this.contextMapping, type || "default") ?? null;
  }
}

export const getDefaultMappingResolvers = (): ContextMapping => ({ ctx: new CtxResolver() });

export const getDefaultResolver = () =>
  new MappingResolver({ contextMapping: getDefaultMappingResolvers() });
