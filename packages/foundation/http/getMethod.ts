import { HTTP_METHODS, type HttpMethod } from "./constants";

/** "post" in any letter case; everything else gets. */
export const getMethod = ({ method }: { method?: unknown }): HttpMethod =>
  typeof method === "string" && method.toLowerCase() === HTTP_METHODS.POST
    ? HTTP_METHODS.POST
    : HTTP_METHODS.GET;
