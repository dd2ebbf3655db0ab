import { httpClient } from "../http/httpClient";
import type { GlintEvent, Sink } from "./glintCore";
import { GlintLogLevel } from "./levels";
import { redact } from "./redact";

const FLUSH_INTERVAL = 60_000;
/** If more entries than this are waiting, the next record uploads them first. */
const FULL_QUEUE = 100;
/** If uploads keep failing, the oldest entries beyond this number are removed. */
const LONGEST_QUEUE = 1000;

interface Upload {
  address: string;
  token: string;
}

interface Entry extends GlintEvent {
  type: string;
}

/**
 * Collects the log and uploads it in batches while the app runs. When the sink is removed, it sends the remaining
 * entries.
 */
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

  /** Only one upload runs at a time, because two would send the same entries. */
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
    // After a refusal, uploads are only tried at regular times and not with each record.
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
