import { HTTP_METHODS, type HttpMethod } from "./constants";

/** "post" in any letter case; every other value means "get". */
export const getMethod = ({ method }: { method?: unknown }): HttpMethod =>
  typeof method === "string" && method.toLowerCase() === HTTP_METHODS.POST
    ? HTTP_METHODS.POST
    : HTTP_METHODS.GET;
