import { getHost } from "@sunvale/host/current";
import { withoutQuery } from "../http/urls";
import type { Logger } from "../logging/logger";

/** Lets the device open an address in another app. */
export function openOutside(url: string, logger: Logger): void {
  getHost()
    .links.open(url)
    .catch((error: unknown) =>
      logger.warning({
        message: "The address cannot be opened",
        // The query may hold values that only the other app may know.
        data: { url: withoutQuery(url), error },
      }),
    );
}
