import type { PipesContextKey } from "@sunvale/config/formats";
import { toHeaderText } from "../http/httpClient";
import { orvoPipesClientLogger } from "../logging/loggers";
import { to64 } from "../values/base64";
import { isNotNil } from "../values/nil";
import { ENDPOINT_KEYS } from "./constants";
import { GeneralContextResolver } from "./contextResolver";
import type { ContextSource } from "./contextValues";
import type { PipesEndpoints } from "./endpoints";

type Values = Record<string, unknown>;

export interface RequestContext {
  params: Values;
  headers: Values;
  body: Values;
}

interface ContextRequest {
  url: string;
  endpoint: string | undefined;
  endpoints: PipesEndpoints;
  contextKeys: readonly PipesContextKey[];
  getContext: ContextSource;
}

const sentName = ({ mapper, key }: PipesContextKey) => mapper || key;

/**
 * Collects the values that the endpoint requires, and puts each in the part of the request where the endpoint expects
 * it.
 */
export async function buildContext(request: ContextRequest): Promise<RequestContext> {
  const { contextKeys, endpoint, endpoints } = request;
  const known = await readContext(request);

  const group = (type: PipesContextKey["type"]) => {
    const keys = contextKeys.filter((key) => key.type === type);
    const values = getContextValues(keys, known);
    verifyContextValuesExistence(keys, values, request);
    return { keys, values };
  };
  const ctx = encodeParams(group("ctx").values);
  const headers = group("header").values;
  const params = group("query").values;
  const bearer = group("bearerHeader");
  const token = bearer.keys[0] && bearer.values[sentName(bearer.keys[0])];
  const body = group("bodyParam").values;

  const authorization = isNotNil(token) ? { Authorization: `Bearer ${toHeaderText(token)}` } : {};
  return {
    params: ctx ? { ...params, ctx } : params,
    headers: withContentType(endpoint, endpoints, mergeHeaders(headers, authorization)),
    body,
  };
}

/** The app's own and stored values by key. Values from plugins replace them. */
async function readContext({ contextKeys, getContext }: ContextRequest): Promise<Values> {
  if (contextKeys.length === 0) return {};
  const [values, resolved] = await Promise.all([
    getContext([...new Set(contextKeys.map(({ key }) => key))]),
    GeneralContextResolver.getInstance().resolveContext(contextKeys),
  ]);
  return { ...values, ...resolved };
}

/** The known values under the names by which they are sent. If two have the same name, the later one is sent. */
function getContextValues(keys: readonly PipesContextKey[], known: Values): Values {
  const named = keys.map((key) => [sentName(key), known[key.key]] as const);
  return Object.fromEntries(named.filter(([, value]) => isNotNil(value)));
}

function verifyContextValuesExistence(
  contextKeys: readonly PipesContextKey[],
  values: Values,
  { url, endpoint }: ContextRequest,
): void {
  const missing = contextKeys.filter((key) => !isNotNil(values[sentName(key)]));
  if (missing.length === 0) return;
  const missingRequired = missing.filter(({ required }) => required === true);
  const missingOptional = missing.filter(({ required }) => required !== true);
  const names = (keys: readonly PipesContextKey[]) => keys.map(({ key }) => key).join();
  const data = { missingOptional, endpoint, url, contextKeys };
  if (missingRequired.length > 0) {
    orvoPipesClientLogger.error({
      message: `Missing context values for url: ${url} required: ${names(missingRequired)}, optional: ${names(missingOptional)}`,
      data: { missingRequired, ...data },
    });
  } else {
    orvoPipesClientLogger.debug({
      message: `Missing context values for url: ${url} optional: ${names(missingOptional)}`,
      data,
    });
  }
}

/** The "ctx" parameter in the form that feed servers read: the values as JSON in UTF-8, encoded as Base64. */
export const encodeParams = (values: Values): string =>
  Object.keys(values).length > 0 ? to64(JSON.stringify(values)) : "";

/** Merges headers without regard to the case of their names; the later one of two replaces the earlier one. */
export function mergeHeaders(left: Values = {}, right: Values = {}): Values {
  const replaced = new Set(Object.keys(right).map((name) => name.toLowerCase()));
  const kept = Object.entries(left).filter(([name]) => !replaced.has(name.toLowerCase()));
  return { ...Object.fromEntries(kept), ...right };
}

function withContentType(
  endpoint: string | undefined,
  endpoints: PipesEndpoints,
  headers: Values,
): Values {
  const type = endpoint && endpoints[endpoint]?.mime_type;
  return type ? mergeHeaders(headers, { [ENDPOINT_KEYS.HEADER_CONTENT_TYPE]: type }) : headers;
}
