import { copyFile } from "node:fs/promises";
import { measureStart } from "../bench/configuration";
import type { measureFeedRequests } from "../bench/feeds";
import { measurePhone } from "../bench/flinging";
import { measureHeldKey, measureKeys, openSubject, PHONE, type Subject } from "../bench/measure";
import { measureOpening } from "../bench/opening";
import { measureCountdown, measureFilms, measureFirstFilm } from "../bench/playing";
import { answerWithRails } from "../bench/rails";
import { measureSearch } from "../bench/searching";
import type { measureSignedInCheck } from "../bench/signIn";
import { printTable } from "../bench/table";
import { launchChromium } from "./chromium";
import { buildPage, startBuiltPage, withModule } from "./server";

const FOLDER = ".cache/bench";

/** Measured on both, since Android TV scrolls inside a screen, and other televisions the screen as a whole. */
const TELEVISIONS = ["android_tv", "samsung_tv"];

/**
 * Measures the pages whose names contain the given text, or with "films", "search" or "phones" playback, searching
 * or touch. Without a text it measures everything.
 */
export async function run([wanted = ""]: string[]) {
  await buildPage(FOLDER);
  for (const page of ["plain.html", "plain-phone.html"])
    await copyFile(`bench/${page}`, `${FOLDER}/${page}`);
  const pages = await Promise.all(
    [14, 500].map(async (entries) => ({
      entries,
      ...(await startBuiltPage(0, FOLDER, answerWithRails(entries))),
    })),
  );
  const browser = await launchChromium();
  try {
    const rows: (string | number)[][] = [
      [
        "",
        "Right",
        "Down",
        "Up",
        "script/key",
        "held: missed",
        "rests",
        "opens",
        "elements",
        "scripts",
      ],
    ];
    for (const subject of subjects(pages).filter(({ name }) => name.includes(wanted))) {
      console.log(`Measuring ${subject.name} ...`);
      const opening = await measureOpening(browser, subject);
      const open = await openSubject(browser, subject);
      const keys = await measureKeys(open, subject);
      // A short rail ends before the key is released.
      const held = subject.entries > 100 ? await measureHeldKey(open) : undefined;
      await open.close();
      rows.push([
        subject.name,
        ms(keys.right),
        ms(keys.down),
        ms(keys.up),
        ms(keys.script),
        held ? `${(held.missed * 100).toFixed(1)} %` : "-",
        held ? ms(held.rest) : "-",
        ms(opening),
        keys.elements,
        kb(open.scriptBytes),
      ]);
    }
    if (rows.length > 1) printTable("1920 x 1080, processor slowed down 6 times, medians", rows);
    if ("phones".includes(wanted)) {
      const columns = ["", "opens", "scripts", "flung: missed", "longest frame", "elements"];
      const phones: (string | number)[][] = [columns];
      for (const subject of pages.flatMap(phoneSubjects)) {
        console.log(`Measuring ${subject.name} on a phone ...`);
        const times = await measurePhone(browser, subject);
        phones.push([
          subject.name,
          ms(await measureOpening(browser, subject, PHONE)),
          kb(times.scriptBytes),
          `${(times.missed * 100).toFixed(1)} %`,
          ms(times.longest),
          times.elements,
        ]);
      }
      printTable("390 x 844, processor slowed down 4 times, medians", phones);
    }
    const [shortRails] = subjects(pages).filter(({ way }) => way);
    if (shortRails && "films".includes(wanted)) {
      console.log("Measuring films ...");
      const atOnce = await measureFirstFilm(browser, shortRails, 0);
      const rested = await measureFirstFilm(browser, shortRails, 5000);
      const films = await measureFilms(browser, shortRails);
      const countdown = await measureCountdown(browser, shortRails);
      const { hidden, shown, firstFrame } = films.controls;
      printTable("Films, on the same processor", [
        ["Enter to moving picture, first film", ms(atOnce)],
        ["... once the player was loaded ahead", ms(rested)],
        ["... later films", ms(films.next)],
        ["Drawn for each second before the next film", drawn(countdown)],
        ["Drawn for each time update", drawn(hidden)],
        ["... with the controls shown", drawn(shown)],
        ["Key to the controls' first frame", ms(firstFrame)],
        ["Memory after one film", memory(films.afterOne)],
        ["Memory after ten films", memory(films.afterAll)],
        ["Scripts before the first film", kb(films.scriptBytes)],
      ]);
    }
    if (shortRails && "search".includes(wanted)) {
      console.log("Measuring a search ...");
      const { sent, useful, time } = await measureSearch(browser, shortRails);
      printTable("Ten quick keys in a search with eight rows of results", [
        ["Requests sent", sent],
        ["... that were of use", useful],
        ["Last key to the right results", ms(time)],
      ]);
    }
    const saving = await withModule<typeof import("../bench/lists"), Promise<number>>(
      "/bench/lists.ts",
      ({ measureSave }) => measureSave(),
    );
    const building = await withModule<typeof import("../bench/cells"), number>(
      "/bench/cells.ts",
      ({ measureCells }) => measureCells(),
    );
    const { feeds, storageCalls, milliseconds } = await withModule<
      typeof import("../bench/feeds"),
      ReturnType<typeof measureFeedRequests>
    >("/bench/feeds.ts", ({ measureFeedRequests }) => measureFeedRequests());
    const signedIn = await withModule<
      typeof import("../bench/signIn"),
      ReturnType<typeof measureSignedInCheck>
    >("/bench/signIn.ts", ({ measureSignedInCheck }) => measureSignedInCheck());
    const fills = await withModule<typeof import("../bench/fills"), number>(
      "/bench/fills.ts",
      ({ measureFills }) => measureFills(),
    );
    const work = ({ storageCalls, milliseconds }: { storageCalls: number; milliseconds: number }) =>
      `${storageCalls} storage calls, ${ms(milliseconds)}`;
    printTable("Work", [
      [`${feeds} feeds of one screen`, work({ storageCalls, milliseconds })],
      ["The check of who is signed in, before a first film", work(signedIn.first)],
      ["... before later films", work(signedIn.later)],
      ["1,000 entries built in two states", ms(building)],
      ["200 progress bars after one save of a playing film", ms(saving)],
      ["A cell style's fields filled", `${fills.toFixed(0)} times a second`],
      ["Scripts arrived to store loaded", ms(await measureStart(browser, pages[0]?.url ?? ""))],
    ]);
  } finally {
    await browser.close();
    await Promise.all(pages.map(({ close }) => close()));
  }
}

const subjects = (pages: { entries: number; url: string }[]): Subject[] => [
  ...pages.map(({ entries, url }) => ({
    name: `plain page, ${entries} entries`,
    url: `${url}plain.html?entries=${entries}`,
    entries,
  })),
  ...TELEVISIONS.flatMap((device) =>
    pages.map(({ entries, url }) => ({
      name: `${device}, ${entries} entries`,
      url: `${url}?device=${device}`,
      entries,
      way: ["ArrowDown"],
    })),
  ),
];

const phoneSubjects = ({ entries, url }: { entries: number; url: string }): Subject[] => {
  const what = entries > 100 ? `grid of ${entries}` : "rails";
  return [
    { name: `plain page, ${what}`, url: `${url}plain-phone.html?entries=${entries}`, entries },
    { name: `Sunvale, ${what}`, url: `${url}?device=android`, entries },
  ];
};

const ms = (time: number) => `${time.toFixed(1)} ms`;
const kb = (bytes: number) => `${(bytes / 1024).toFixed(0)} KB`;
const drawn = ({ commits, components }: { commits: number; components: number }) =>
  `${components.toFixed(1)} components in ${commits.toFixed(1)} commits`;
const memory = ({ objects, megabytes }: { objects: number; megabytes: number }) =>
  `${objects} objects, ${megabytes.toFixed(1)} MB`;
