import { type Viewers, viewerLists } from "@sunvale/demo/lists";
import { createSignIns } from "@sunvale/demo/signIn/server";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { valueAt } from "@sunvale/foundation/values/path";
import { afterAll, expect, test, vi } from "vitest";
import {
  after,
  CREDITS,
  createDevice,
  type Device,
  FILMS,
  LENGTH,
  pass,
  SERVICE,
  signedIn,
  type Viewer,
  wait,
} from "./testing/devices";

/** The numbers from which stories are invented. After a change of how places are kept, try some thousand others. */
const FIRST = 240;
const COUNT = 200;

/** Seconds, as in all steps. */
const TOLERANCE = 11;

/** Chooses the same values for the same seed. */
function createChance(seed: number) {
  let state = seed;
  const next = () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
  const of = <Value>(...values: [Value, ...Value[]]): Value =>
    values[Math.floor(next() * values.length)] ?? values[0];
  return { next, of };
}

let random = createChance(0);
vi.spyOn(Math, "random").mockImplementation(() => random.next());

const signIns = createSignIns();
const viewers: Viewers = new Map();
const service = {
  /** Milliseconds after which it answers with its list. */
  listDelay: 0,
  requests: 0,
};

vi.stubGlobal("fetch", async (url: string, { method = "", headers, body, signal }: RequestInit) => {
  service.requests++;
  const event: unknown = body && JSON.parse(String(body));
  const { authorization = "" } = Object(headers);
  const token = event ? valueAt(event, "data.userIdentifier") : authorization.slice(7);
  const givenUp = new Promise<never>((_, reject) => {
    signal?.addEventListener("abort", () => reject(new Error("Given up")));
  });
  await Promise.race([wait(event ? 50 : service.listDelay + 50), givenUp]);
  const from = signedIn.get(token);
  if (!from?.isOnline()) throw new Error("Offline");
  signIns.accessTokens.set(token, from.viewer);
  const path = new URL(url).pathname;
  const request = { method, origin: SERVICE, path, query: {}, headers: Object(headers) };
  const answer = viewerLists({ ...request, context: {}, body: event }, viewers, signIns);
  return {
    status: answer?.status,
    headers: new Headers(),
    text: async () => String(answer?.body),
  };
});
afterAll(() => {
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

type Name =
  "open" | "watch" | "jump" | "pause" | "sleep" | "back" | "end" | "up" | "next" | "list" | "token";
/** With a film's number, a place, or seconds. "next" names the next device, and how the viewer leaves this one. */
type Step = readonly [Name, number];

/** Stories that went wrong once, as the test prints them. */
// biome-ignore format: one line for each story
const KNOWN: Step[][] = [
  // A television is switched off in the first second of the next episode, which goes on elsewhere.
  [["open", 0], ["end", 5], ["next", 11], ["open", 1], ["watch", 20], ["next", 1], ["watch", 5]],
  // A television is only looked at, twice, while the film goes on elsewhere.
  [["open", 0], ["watch", 70], ["next", 11], ["open", 0], ["watch", 40], ["next", 1], ["next", 11], ["watch", 600], ["next", 1], ["watch", 5]],
  // An episode is paused at once, moved a minute later, and watched to its end elsewhere.
  [["list", 3], ["open", 0], ["end", 20], ["next", 11], ["open", 1], ["pause", 60], ["jump", 600], ["next", 2], ["end", 20]],
  // A television comes back with an old place, and jumps from there to the newest one just before the film is closed.
  [["open", 0], ["next", 11], ["open", 0], ["watch", 12], ["next", 1], ["next", 12], ["watch", 600], ["next", 1]],
];

function invent(seed: number): Step[] {
  const { next, of } = createChance(seed);
  const steps: Step[] = [];
  const isOpen = [false, false, false];
  let device = 0;
  /** The episode that the viewer watched last. */
  let latest = 0;
  const length = of(4, 5, 6, 7, 8, 9, 10, 11, 12);
  while (steps.length < length) {
    if (next() < 0.15) steps.push(["list", of(0, 3, 86_400)]);
    if (next() < 0.05) steps.push(["token", of(60, 600)]);
    if (!isOpen[device] || next() < 0.05) {
      if (next() < 0.1) latest = of(0, 1, 2);
      steps.push(["open", latest]);
    }
    isOpen[device] = true;
    for (let act = of(0, 1, 2); act > 0; act--) {
      const watch = ["watch", of(1, 3, 5, 8, 12, 20, 40, 70, 150, 600)] as const;
      const jump = ["jump", of(30, 50, 300, 600, 900)] as const;
      const sleep = ["sleep", of(5, 60, 3600)] as const;
      steps.push(of<Step>(watch, watch, watch, jump, sleep, ["pause", of(2, 8, 15, 60, 3600)]));
    }
    if (next() < 0.2 && latest + 1 < FILMS.length) {
      steps.push(["up", of(1, 5, 12)]);
      latest++;
    }
    let isOver = false;
    if (next() < 0.15) {
      steps.push(["end", of(5, 20)]);
      latest = (latest + 1) % FILMS.length;
      isOver = latest === 0;
    }
    if (next() < 0.7) {
      const how = of(0, 1, 1, 2);
      const to = next() < 0.1 ? 2 : device === 0 ? 1 : 0;
      isOpen[device] = !isOver && how > 0;
      steps.push(["next", 10 * to + how]);
      device = to;
    } else if (isOver || next() < 0.4) {
      steps.push(["back", 0]);
      isOpen[device] = false;
    }
  }
  return steps;
}

/** A place in a film: undefined once it was watched to its end. */
type Place = number | undefined;

/** Where a viewer expects a film: where they last watched it, or have looked into it for a moment since. */
interface Expected {
  watched: Place;
  seen: Place[];
}

const fits = ({ watched, seen }: Expected, place: Place) =>
  [watched, ...seen].some((each = 0) => !(Math.abs((place ?? 0) - each) > TOLERANCE));

let count = 0;

/** Lives these steps as a new viewer. Returns what is wrong afterwards. */
async function live(steps: readonly Step[], [witness, ...devices]: Device[]): Promise<string[]> {
  const name = `viewer-${count++}`;
  const faults: string[] = [];
  const expected = new Map(
    FILMS.map(({ id }): [unknown, Expected] => [id, { watched: 0, seen: [] }]),
  );
  const of = ({ id }: FeedEntry) => expected.get(id) ?? { watched: 0, seen: [] };
  // Each story has moments of its own, the same ones whenever it is lived.
  random = createChance(JSON.stringify(steps).length);
  service.listDelay = 0;
  let device = devices[0];
  /** The seconds for which the viewer has watched since they came to the film, or jumped. */
  let seconds = 0;
  /** False while a film plays elsewhere than its viewer expects. */
  let isExpected = true;

  const come = () => {
    const film = device?.getFilm();
    seconds = 0;
    isExpected = !film || fits(of(film.entry), film.getPosition());
    device?.wake();
  };
  const viewer: Viewer = {
    begins(film, place) {
      const known = of(film);
      seconds = 0;
      isExpected = fits(known, place);
      // While the service is slow, the film jumps there later.
      if (!isExpected && !service.listDelay) faults.push(`${film.id} begins at ${place}`);
      // The service cannot tell a film that begins anew from one that was opened where its place is unknown.
      const isAnew = known.watched === undefined || known.seen.includes(undefined);
      if (place === 0) known.seen.push(isAnew ? Number.NaN : 0);
    },
    sees(film, second) {
      const known = of(film);
      seconds++;
      const isOver = second >= LENGTH - CREDITS;
      const place = isOver ? undefined : second;
      // While the service is slow, the film's last seconds do not yet count as watched.
      const isWatched = isExpected && second === LENGTH && !service.listDelay;
      if (seconds >= 12 || isWatched) {
        known.watched = place;
        known.seen = [];
      } else if (isExpected || isOver || seconds >= 8) known.seen.push(place);
    },
  };
  const check = (each: Device | undefined, when: string) => {
    for (const film of FILMS) {
      const place = each?.placeOf(film);
      if (!fits(of(film), place)) faults.push(`${film.id} is at ${place} ${when}`);
    }
  };
  const askWitness = async (when: string) => {
    await Promise.all([witness?.start(name), pass(2)]);
    check(witness, when);
  };

  const acts: Record<Name, (value: number) => unknown> = {
    async open(index) {
      const film = FILMS[index];
      // A viewer who has just come needs a moment to find the film.
      await pass(3);
      if (film) await Promise.all([device?.open(film), pass(4.2)]);
    },
    async watch(time) {
      device?.play();
      await pass(time);
    },
    async jump(place) {
      const film = device?.getFilm();
      if (!film) return;
      device?.jump(place);
      const known = of(film.entry);
      known.seen.push(known.watched, place);
      seconds = 0;
      isExpected = true;
      await pass(2);
    },
    async pause(time) {
      device?.pause();
      await pass(time);
    },
    async sleep(time) {
      device?.sleep();
      await pass(time);
      come();
      device?.play();
    },
    back: () => device?.close(),
    async end(time) {
      await acts.jump(LENGTH - time);
      await acts.watch(time + 2);
    },
    /** Chooses the next episode so many seconds after it is offered. */
    async up(time) {
      await acts.jump(LENGTH - 16);
      await acts.watch(time);
      const film = device?.getFilm()?.entry;
      const next = film && after(film);
      if (!next) return;
      expected.set(film.id, { watched: undefined, seen: [] });
      await Promise.all([device?.open(next, film), pass(4.2)]);
    },
    async next(value) {
      const leave = [() => acts.back(0), device?.sleep, device?.pause][value % 10];
      leave?.();
      await pass(20);
      device = devices[Math.floor(value / 10)];
      come();
    },
    list(time) {
      service.listDelay = time * 1000;
    },
    token: (time) => device?.shortenTokens(time),
  };
  for (const each of devices) await Promise.all([each.start(name, viewer), pass(1)]);
  for (const [act, value] of steps) await acts[act](value);

  device?.sleep();
  service.listDelay = 0;
  await pass(60);
  service.requests = 0;
  await pass(120);
  // A paused film tells its place every ten seconds.
  if (service.requests > 20 * devices.length)
    faults.push(`${service.requests} requests in two minutes`);
  await askWitness("on another device");
  // The next day, the viewer looks at each device, and closes what is still open.
  for (device of devices) {
    // A television with a paused film may have stayed on.
    if (!device.getFilm()) device.sleep();
    come();
    await pass(1 + 4 * random.next());
    device.close();
    await pass(4);
    check(device, "once it is closed");
  }
  await askWitness("once all are closed");
  return faults;
}

/** Leaves out each step without which something is still wrong. */
async function shorten(steps: Step[], devices: Device[]): Promise<Step[]> {
  for (const step of steps) {
    const others = steps.filter((each) => each !== step);
    if ((await live(others, devices)).length > 0) return shorten(others, devices);
  }
  return steps;
}

test("a viewer of several devices finds each film where they last watched it, whatever they do", async () => {
  const devices: Device[] = [];
  for (const isTV of [true, true, false, true]) devices.push(await createDevice(isTV));
  const invented = Array.from({ length: COUNT }, (_, index) => invent(FIRST + index));
  for (const steps of [...KNOWN, ...invented]) {
    if ((await live(steps, devices)).length === 0) continue;
    const shortest = await shorten(steps, devices);
    expect.soft(await live(shortest, devices), JSON.stringify(shortest)).toEqual([]);
  }
}, 120_000);
