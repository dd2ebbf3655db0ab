/*
 * Checks when and in which order failed requests are repeated. Most tests drive `createTurns` with
 * a clock and a chance of their own, so an hour passes without any waiting; one table of cases
 * goes through `createRetries` with fake timers and a memory host. `run` jumps from turn to turn,
 * feeds each answer or failure back into the turns and records the repeats, on which the tests
 * then set limits.
 */
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { expect, test, vi } from "vitest";
import { createRetries } from "./retries";
import { createTurns } from "./turns";

const MINUTE = 60_000;

interface Service {
  /** Whether a request is answered; undefined if it neither is nor fails. */
  answers(time: number, request: string): boolean | undefined;
  silence?: number;
  chance?: number;
  /** Milliseconds between two key presses; nobody presses any without it. */
  keys?: number;
}

/** Runs requests that have all failed at the start; returns those that were repeated, as [milliseconds, request]. */
function run(requests: string[], until: number, options: Service) {
  const { answers, silence, chance = 0.5, keys = Number.POSITIVE_INFINITY } = options;
  let time = 0;
  let key = keys;
  const turns = createTurns<string>({ now: () => time, chance: () => chance });
  const repeated: [time: number, request: string][] = [];
  for (const request of requests) turns.failed(request, silence);
  for (let next = turns.next(); next && next.at <= until; next = turns.next()) {
    // A key press that is due before the next turn comes first. The turn is then computed anew,
    // since the press may have brought it forward.
    if (key < next.at) {
      time = key;
      key += keys;
      turns.keyPressed();
      continue;
    }
    time = Math.max(time, next.at);
    const { request } = next;
    repeated.push([time, request]);
    // Must precede the outcome: a request that gets none stays "asked", and `next` passes over it
    // from then on.
    turns.asked(request);
    const isAnswered = answers(time, request);
    if (isAnswered) turns.answered(request);
    if (isAnswered === false) turns.failed(request, silence);
  }
  return repeated;
}

const HOME = ["hero", "trending", "new", "crime", "love", "short", "late", "family"];
const after = (end: number) => ({ answers: (time: number) => time >= end });

test.each([
  { outage: 3000, most: 5, over: 3000 },
  { outage: 30_000, most: 16, over: 30_000 },
  { outage: 5 * MINUTE, most: 26, over: 4 * MINUTE },
  { outage: 60 * MINUTE, most: 49, over: 8 * MINUTE },
  { outage: 5 * MINUTE, keys: 2000, most: 43, over: 10_000 },
])(
  "an outage of $outage ms brings few requests, and is over soon",
  ({ outage, keys, ...limits }) => {
    const { most, over } = limits;
    // The chance scales each pause from half to one and a half times: 30 seconds become 15 or 45.
    // The limits must hold at both ends.
    for (const chance of [0, 0.5, 1]) {
      const repeated = run(HOME, 2 * outage + 10 * MINUTE, { ...after(outage), chance, keys });
      expect(repeated.filter(([time]) => time < outage).length).toBeLessThanOrEqual(most);
      const answered = repeated.filter(([time]) => time >= outage);
      // Sorting drops the order but keeps duplicates, so each request must be repeated exactly
      // once after the outage.
      expect(answered.map(([, request]) => request).sort()).toEqual([...HOME].sort());
      expect(answered.at(-1)?.[0]).toBeLessThanOrEqual(outage + over);
    }
  },
);

test("all that have failed get their turn", () => {
  const turns = run(["a", "b", "c"], MINUTE, after(MINUTE)).map(([, request]) => request);
  expect(turns.slice(0, 6)).toEqual(["a", "b", "c", "a", "b", "c"]);
});

test("requests without an answer do not hold up the others", () => {
  // For a silent request, false || undefined gives undefined: neither an answer nor a failure.
  const answers = (_: number, request: string) => !request.startsWith("silent") || undefined;
  for (const chance of [0, 1]) {
    const repeated = run(["silent 1", "silent 2", "a", "b"], MINUTE, { answers, chance });
    expect(repeated.map(([, request]) => request)).toEqual(["silent 1", "silent 2", "a", "b"]);
    // At a chance of 1 the turns come after 1.5, 6.5 and 11.5 seconds, since each silent request
    // holds up the next for 5 seconds. The answer to "a" frees "b" at once.
    expect(repeated.at(-1)?.[0]).toBeLessThan(20_000);
  }
});

test("a request that always fails is repeated a few times an hour, also when others recover", () => {
  const answers = (time: number, request: string) => request !== "broken" && time > MINUTE;
  const repeated = run(["broken", "b", "c"], 60 * MINUTE, { answers });
  expect(repeated.filter(([, request]) => request === "broken").length).toBeLessThan(25);
});

test("many that always fail do not hold up one that failed with them for longer than minutes", () => {
  const missing = Array.from({ length: 20 }, (_, index) => `missing ${index}`);
  const answers = (_: number, request: string) => request === "a";
  const repeated = run([...missing, "a"], 60 * MINUTE, { answers });
  // While any request has yet to be repeated, turns are at most 11 seconds apart. The first eight
  // fall within 23 seconds and thirteen more follow, so "a" comes after about 166 seconds.
  expect(repeated.find(([, request]) => request === "a")?.[0]).toBeLessThan(3 * MINUTE);
});

test("those that have failed most often let others go first", () => {
  let time = 0;
  const turns = createTurns<string>({ now: () => time, chance: () => 0.5 });
  for (const request of ["missing 1", "missing 2", "missing 1", "missing 2", "a", "b"]) {
    time += 1000;
    turns.failed(request);
  }
  expect(turns.next()?.request).toBe("a");
  turns.failed("a");
  turns.failed("a");
  expect(turns.next()?.request).toBe("b");
  turns.answered("b");
  // "a" has now failed three times and the missing ones twice; between equals, the one that has
  // waited longest goes first.
  expect(turns.next()?.request).toBe("missing 1");
});

test("one that has failed for long gets its turn while newer ones fail", () => {
  let time = 0;
  const turns = createTurns<string>({ now: () => time, chance: () => 0.5 });
  for (let failures = 0; failures < 20; failures++) turns.failed("old");
  time = 60 * MINUTE;
  turns.failed("new");
  // By failures alone "new" would win all four turns; "old" gets every second one because it has
  // waited longest.
  const repeated = Array.from({ length: 4 }, () => {
    const { request = "", at = 0 } = turns.next() ?? {};
    time = at;
    turns.asked(request);
    turns.failed(request);
    return request;
  });
  expect(repeated).toEqual(["new", "old", "new", "old"]);
});

test.each([
  ["seldom, whatever keys are pressed", {}, 13],
  ["more often while keys are pressed if they follow them", { followsKeys: true }, 27],
])("requests that always fail are repeated %s", (_, options, expected) => {
  // Without the help of keys each pause is half the outage so far, but at least a second: repeats
  // at 1, 2, 3, 4.5 seconds and so on reach 13 by second 173, and the next would come after the
  // four minutes. Key presses cap the pause at 11 seconds, which adds 19 repeats to the first
  // eight.
  vi.useFakeTimers();
  const random = vi.spyOn(Math, "random").mockReturnValue(0.5);
  const host = createMemoryHost({ os: "android", isTV: true });
  installHost(host);
  let repeated = 0;
  const request = createRetries(options).join(() => {
    repeated++;
    request.failed();
  });
  request.failed();
  for (let time = 0; time < 4 * MINUTE; time += 2000) {
    vi.advanceTimersByTime(2000);
    host.events.send("onTvKeyDown", { keyCode: 20, repeat: 0 });
  }
  // Leaves while the timers are still fake, so that the pending one is cleared by the clock that
  // set it.
  request.leave();
  vi.useRealTimers();
  random.mockRestore();
  expect(repeated).toBe(expected);
});

test("a service that wants to be left alone is", () => {
  for (const chance of [0, 1]) {
    const repeated = run(HOME, 10 * MINUTE, { ...after(0), silence: 2 * MINUTE, chance });
    expect(repeated).toHaveLength(HOME.length);
    // The chance stretches the silence by up to half: 2 minutes × 1.5 = 3. The first answer then
    // frees the others.
    expect(repeated[0]?.[0]).toBe((chance ? 3 : 2) * MINUTE);
  }
});

test("no key breaks the silence that a busy service asks for each time", () => {
  const busy = { answers: () => false, silence: MINUTE };
  const repeated = run(HOME, 10 * MINUTE, { ...busy, keys: 2000 });
  const gaps = repeated.slice(1).map(([time], index) => time - (repeated[index]?.[0] ?? 0));
  // At a chance of 0.5 the silence lasts 75 seconds. The second repeat follows 37.5 seconds after
  // the first, half the outage, and not the 11 that a key press could otherwise bring.
  expect(Math.min(...gaps)).toBeGreaterThanOrEqual(MINUTE / 2);
});

test("a new failure does not wait for an old one, nor does any after the network's return", () => {
  let time = 0;
  const turns = createTurns<string>({ now: () => time, chance: () => 1 });
  turns.failed("old");
  time = 60 * MINUTE;
  turns.failed("old");
  turns.failed("new");
  // The first failure of "new" restarts the outage, so the shortest pause applies: 1000 × 1.5.
  expect(turns.next()?.at).toBe(time + 1500);
  turns.left("new");
  turns.failed("old");
  expect(turns.next()?.at).toBe(time + 1500);
  time += MINUTE;
  turns.failed("old");
  turns.networkReturned();
  // The return counts the outage as 2 seconds, which gives 1500 ms in place of the 45 seconds
  // planned after a minute.
  expect(turns.next()?.at).toBe(time + 1500);
  time += 1000;
  turns.networkReturned();
  // A second return does not postpone the planned turn: 1000 of its 1500 ms have passed.
  expect(turns.next()?.at).toBe(time + 500);
});
