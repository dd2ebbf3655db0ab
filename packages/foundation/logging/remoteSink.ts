import { httpClient } from "../http/httpClient";
import type { GlintEvent, Sink } from "./glintCore";
import { GlintLogLevel } from "./levels";
import { redact } from "./redact";

const FLUSH_INTERVAL = 60_000;
/** With more entries waiting than these, the next record uploads them first. */
const FULL_QUEUE = 100;
/** While no upload succeeds, the oldest entries make room. */
const LONGEST_QUEUE = 1000;

interface Upload {
  address: string;
  token: string;
}

interface Entry extends GlintEvent {
  type: string;
}

/** Collects the log, and uploads it in batches for as long as the app runs: removed, it sends what is left. */
export function createRemoteSink({ address, token }: Upload): Sink {
  let queue: Entry[] = [];
  let running: Promise<void> | undefined;
  let isRefused = false;

  const send = async () => {
    const taken = new Set(queue);
    try {
      for (const type of new Set(queue.map((entry) => entry.type))) {
        const lines = [...taken].filter((entry) => entry.type === type).map(toLine);
        await httpClient.post(`${address}?token=${token}&type=${type}`, lines.join("\n"), {
          headers: { "Content-Type": "text/plain" },
        });
      }
      queue = queue.filter((entry) => !taken.has(entry));
      isRefused = false;
    } catch (failure) {
      isRefused = true;
      console.error("Failed to emitLogs remotely", redact(failure));
    }
  };

  /** One at a time: two would upload the same entries. */
  const flush = () => {
    running ??= send().finally(() => {
      running = undefined;
    });
    return running;
  };

  setInterval(() => {
    if (queue.length > 0) void flush();
  }, FLUSH_INTERVAL);

  const collect: Sink = async ({ level, event }) => {
    // A server that refuses the log is asked again by the clock, not with each record.
    if (queue.length > FULL_QUEUE && !running && !isRefused) await flush();
    if (event) queue = [...queue, { ...event, type: GlintLogLevel[level] }].slice(-LONGEST_QUEUE);
  };

  return Object.assign(collect, { isRemote: true });
}

function toLine(entry: Entry): string {
  try {
    return JSON.stringify(entry);
  } catch (failure) {
    console.warn("Failed to stringify event for remote logger", failure, redact(entry));
    return String(entry);
  }
}
