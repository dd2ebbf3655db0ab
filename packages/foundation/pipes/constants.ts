/** Every pipes request names the format that it accepts. */
export const HEADERS = { Accept: "application/vnd+kestova.pipes+json" } as const;

/** The start of a placeholder; addresses with placeholders are dynamic. */
export const TEMPLATE_SEPERATOR = "{{";

/** The members of an endpoint by which it is found, and those that describe its content. */
export const ENDPOINT_KEYS = {
  HOST: "host",
  METHOD: "method",
  PATHNAME: "pathname",
  MIME_TYPE: "mime_type",
  HEADER_CONTENT_TYPE: "content-type",
} as const;

export const CONTEXT_KEYS_PROPS = { KEY: "key", MAPPER: "mapper", TYPE: "type" } as const;
