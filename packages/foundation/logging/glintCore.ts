import { GlintLogLevel, type LogLevel } from "./levels";
import { redact } from "./redact";

/** The fields of a record, without secrets. */
export type GlintEvent = Record<string, unknown>;

export interface Sink {
  (record: { level: LogLevel; event: GlintEvent }): unknown;
  /** Set for a sink that sends records off the device; it does not get records that are only meant for the device. */
  readonly isRemote?: boolean;
}

const sinks = new Map<string, { sink: Sink; lowest: LogLevel }>();

/** The sink gets the records from the lowest level on. */
export const addSink = (name: string, sink: Sink, lowest: LogLevel = GlintLogLevel.verbose): void =>
  void sinks.set(name, { sink, lowest });
export const removeSink = (name: string): void => void sinks.delete(name);

/**
 * Passes a record to the sinks, after secrets have been removed. Without any sink for it, that work is skipped. A built
 * app drops frequent records first: they tell what the viewer watches, and cleaning a whole feed would delay a key.
 */
export function emit(level: LogLevel, record: GlintEvent): void {
  if (record.localOnly && !__DEV__) return;
  const isLocal = Boolean(record.localOnly || record.jsOnly);
  const receivers = [...sinks.values()].filter(
    ({ sink, lowest }) => level >= lowest && !(isLocal && sink.isRemote),
  );
  if (receivers.length === 0) return;
  const event = sanitize(record);
  for (const { sink } of receivers) void deliver(sink, { level, event });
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
