import { getHost } from "@sunvale/host/current";

export interface ErrorReportingClient {
  configure(dsn: string, options: { release: string }): void;
  /** Adds handlers to the whole app, so once is enough. */
  install(): void;
}

let client: ErrorReportingClient | undefined;

export function setErrorReportingClient(reporting: ErrorReportingClient): void {
  client = reporting;
}

/** Starts the client that the app was given, at the service that its settings name. */
export function reportErrors(release: string): void {
  const dsn = getHost().settings.errorReportingDsn;
  if (!client || !dsn) return;
  client.configure(dsn, { release });
  client.install();
  client = undefined;
}
