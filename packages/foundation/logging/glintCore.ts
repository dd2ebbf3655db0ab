import { GlintLogLevel, type LogLevel } from "./levels";
import { redact } from "./redact";

/** What a sink is told: the record's fields, free of secrets. */
export type GlintEvent = Record<string, unknown>;
export type Sink = (record: { level: LogLevel; event: GlintEvent }) => unknown;

interface SinkOptions {
  /** The records leave the device: those meant for this device only are withheld. */
  isRemote?: boolean;
}

const sinks = new Map<string, { sink: Sink } & SinkOptions>();

export function addSink(name: string, sink: Sink, options: SinkOptions = {}): void {
  sinks.set(name, { sink, ...options });
}

export function removeSink(name: string): void {
  sinks.delete(name);
}

/** Hands a record to every sink. All of them stand behind the redactor, which runs only if there is one. */
export function emit(level: LogLevel, record: GlintEvent): void {
  if (sinks.size === 0) return;
  const isLocal = Boolean(record.localOnly || record.jsOnly);
  const event = sanitize(record);
  for (const { sink, isRemote } of [...sinks.values()]) {
    if (!(isLocal && isRemote)) void deliver(sink, { level, event });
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
    console.error("A log sink failed", failure);
  }
}
