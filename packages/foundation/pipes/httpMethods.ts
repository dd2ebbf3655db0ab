export const HTTP_METHODS = { GET: "get", POST: "post" } as const;

export type HttpMethod = (typeof HTTP_METHODS)[keyof typeof HTTP_METHODS];

/** "post" in any letter case; everything else gets. */
export const getMethod = ({ method }: { method?: unknown }): HttpMethod =>
  typeof method === "string" && method.toLowerCase() === HTTP_METHODS.POST
    ? HTTP_METHODS.POST
    : HTTP_METHODS.GET;
