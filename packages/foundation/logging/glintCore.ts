import { GlintLogLevel, type LogLevel } from "./levels";
import { redact } from "./redact";

/** What a sink is told: the record's fields, free of secrets. */
export type GlintEvent = Record<string, unknown>;

export interface Sink {
  (record: { level: LogLevel; event: GlintEvent }): unknown;
  /** What it is told leaves the device: records that are meant for this device only are withheld. */
  readonly isRemote?: boolean;
}

const sinks = new Map<string, Sink>();

export const addSink = (name: string, sink: Sink): void => void sinks.set(name, sink);
export const removeSink = (name: string): void => void sinks.delete(name);

/** Hands a record to every sink. All of them stand behind the redactor, which runs only if there is one. */
export function emit(level: LogLevel, record: GlintEvent): void {
  if (sinks.size === 0) return;
  const isLocal = Boolean(record.localOnly || record.jsOnly);
  const event = sanitize(record);
  for (const sink of [...sinks.values()]) {
    if (!(isLocal && sink.isRemote)) void deliver(sink, { level, event });
  }
}

/** Copies a record without its secrets; fails for one that cannot be read. */
export const sanitize = (record: GlintEvent): GlintEvent => ({ ...Object(redact(record)) });

export function sendEvent(name: string, data: unknown = null, fields: GlintEvent = {}): void {
  emit(GlintLogLevel.info, { ...fields, message: name, data });
}

async function deliver(sink: Sink, record: Parameters<Sink>[0]): Promise<void> {
  try {
    await sink(record);
  } catch (failure) {
    console.error("A log sink failed", redact(failure));
  }
}
