import { withoutQuery } from "@sunvale/foundation/http/urls";
import { getHost } from "@sunvale/host/current";
import { webviewLogger as logger } from "../loggers";

/** Has the device open an address in whatever app it has for it. */
export function openOutside(url: string): void {
  getHost()
    .links.open(url)
    .catch((error: unknown) =>
      logger.warning({
        message: "The address cannot be opened",
        data: { url: withoutQuery(url), error },
      }),
    );
}
