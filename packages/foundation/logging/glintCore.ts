import { GlintLogLevel, type LogLevel } from "./levels";
import { redact } from "./redact";

/** The fields of a record, without secrets. */
export type GlintEvent = Record<string, unknown>;

export interface Sink {
  (record: { level: LogLevel; event: GlintEvent }): unknown;
  /** Set for a sink that sends records off the device; it does not get records that are only meant for the device. */
  readonly isRemote?: boolean;
}

const sinks = new Map<string, Sink>();

export const addSink = (name: string, sink: Sink): void => void sinks.set(name, sink);
export const removeSink = (name: string): void => void sinks.delete(name);

/** Passes a record to every sink, after secrets have been removed. Without any sink, that work is skipped. */
export function emit(level: LogLevel, record: GlintEvent): void {
  if (sinks.size === 0) return;
  const isLocal = Boolean(record.localOnly || record.jsOnly);
  const event = sanitize(record);
  for (const sink of [...sinks.values()]) {
    if (!(isLocal && sink.isRemote)) void deliver(sink, { level, event });
  }
}

/** Copies a record without its secrets. Throws for a record that cannot be read. */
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
