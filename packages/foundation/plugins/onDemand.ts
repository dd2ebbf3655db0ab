/** Names a purpose for which several parts are needed at the same time. */
export type Purpose = "film";

/** The parts of the app's code that have not been needed so far, by the function that loads each. */
const ahead = new Map<() => Promise<unknown>, Purpose | undefined>();

/** Makes a function that loads a part of the app's code once. If loading fails, the next call tries again. */
export function onDemand<Part>(
  importPart: () => Promise<Part>,
  purpose?: Purpose,
): () => Promise<Part> {
  let request: Promise<Part> | undefined;
  const load = () => {
    ahead.delete(load);
    request ??= importPart().catch((error: unknown) => {
      request = undefined;
      ahead.set(load, purpose);
      throw error;
    });
    return request;
  };
  ahead.set(load, purpose);
  return load;
}

/** Loads all parts for a purpose at once, so that none waits for another. Those that fail are loaded again when used. */
export function loadFor(purpose: Purpose): void {
  for (const [load, each] of [...ahead]) if (each === purpose) load().catch(() => undefined);
}

/** Loads one part that has not been needed yet. */
export async function loadOneAhead(): Promise<"loaded" | "failed" | "nothing left"> {
  const [load] = ahead.keys();
  if (!load) return "nothing left";
  return load().then(
    () => "loaded",
    () => "failed",
  );
}
