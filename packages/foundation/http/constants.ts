/** In milliseconds. */
export const NETWORK_TIMEOUT = 30_000;

/**
 * getMethod lowers a name before it compares, so these stay in lower case; exchange raises them
 * for fetch.
 */
export const HTTP_METHODS = { GET: "get", POST: "post" } as const;

export type HttpMethod = (typeof HTTP_METHODS)[keyof typeof HTTP_METHODS];

export const CONTENT_TYPES = {
  json: "application/json",
  form_encoded: "application/x-www-form-urlencoded",
  form_data: "multipart/form-data",
  text: "text/plain",
} as const;
