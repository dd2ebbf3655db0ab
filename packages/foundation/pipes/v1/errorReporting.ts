import type { Host } from "@sunvale/host/contract";
import { getHost } from "@sunvale/host/current";
import { CONTENT_TYPES } from "../../http/constants";
import { httpClient } from "../../http/httpClient";
import { redact } from "../../logging/redact";
import { redactText } from "../../logging/secrets";
import { messageOf } from "../../values/messageOf";
import { createUUID } from "../../values/uuid";

/** The number of errors that are reported in one run of the app. */
const MOST_REPORTS = 20;

let reporting: Host | undefined;

/** Starts to send uncaught errors to the service in the settings: each once, however often it occurs. */
export function reportErrors(release: string): void {
  const host = getHost();
  const address = storeAddress(host.settings.errorReportingDsn);
  // Every request calls this, and each listener would report the same error again.
  if (!address || reporting === host) return;
  reporting = host;
  const reported = new Set<string>();
  host.uncaughtErrors.subscribe(async (error) => {
    const name = (error instanceof Error && error.stack) || messageOf(error);
    if (reported.has(name) || reported.size >= MOST_REPORTS) return;
    reported.add(name);
    try {
      const report = JSON.stringify(describeError(error, release));
      // With this content type, browsers need no permission request before the report.
      await httpClient.post(address, report, { headers: { "Content-Type": CONTENT_TYPES.text } });
    } catch (failure) {
      console.warn("Failed to report an error", redact(failure));
    }
  });
}

/** The setting consists of a public key, the service's address and a project, as in "https://key@errors.example/7". */
function storeAddress(dsn = ""): string | undefined {
  const match = /^(https?:\/\/)([\da-f]{32})@([^/?#]+)\/(\d+)$/.exec(dsn);
  if (!match) return undefined;
  const [, scheme, key, service, project] = match;
  return `${scheme}${service}/api/${project}/store/?sentry_version=7&sentry_key=${key}`;
}

function describeError(error: unknown, release: string) {
  const { name, stack } = error instanceof Error ? error : new Error();
  return {
    event_id: createUUID().replaceAll("-", ""),
    timestamp: new Date().toISOString(),
    platform: "javascript",
    level: "error",
    release,
    exception: { values: [{ type: name, value: redactText(messageOf(error)) }] },
    extra: { stack: redactText(stack ?? "") },
  };
}
