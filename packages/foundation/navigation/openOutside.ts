import { getHost } from "@sunvale/host/current";
import { withoutQuery } from "../http/urls";
import type { Logger } from "../logging/logger";

/** Has the device open an address in whatever app it has for it. */
export function openOutside(url: string, logger: Logger): void {
  getHost()
    .links.open(url)
    .catch((error: unknown) =>
      logger.warning({
        message: "The address cannot be opened",
        // What follows may hold what only that app shall know.
        data: { url: withoutQuery(url), error },
      }),
    );
}
