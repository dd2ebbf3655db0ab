import { copyFile } from "node:fs/promises";
import {
  measureHeldKey,
  measureKeys,
  measureOpening,
  openSubject,
  type Subject,
} from "../bench/measure";
import { printTable } from "../bench/table";
import { launchChromium } from "./chromium";
import { buildPage, startBuiltPage } from "./server";

const FOLDER = ".cache/bench";

export async function run() {
  await buildPage(FOLDER);
  await copyFile("bench/plain.html", `${FOLDER}/plain.html`);
  const server = await startBuiltPage(0, FOLDER);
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
    for (const subject of subjects(server.url)) {
      console.log(`Measuring ${subject.name} ...`);
      const opening = await measureOpening(browser, subject);
      const open = await openSubject(browser, subject);
      const keys = await measureKeys(open, subject);
      const held = await measureHeldKey(open);
      await open.close();
      rows.push([
        subject.name,
        ms(keys.right),
        ms(keys.down),
        ms(keys.up),
        ms(keys.script),
        `${(held.missed * 100).toFixed(1)} %`,
        ms(held.rest),
        ms(opening),
        keys.elements,
        `${(open.scriptBytes / 1024).toFixed(0)} KB`,
      ]);
    }
    printTable("1920 x 1080, processor slowed down 6 times, medians", rows);
  } finally {
    await browser.close();
    await server.close();
  }
}

function subjects(url: string): Subject[] {
  return [14, 500].map((entries) => ({
    name: `plain page, ${entries} entries`,
    url: `${url}plain.html?entries=${entries}`,
    cells: ".cell",
    entries,
  }));
}

const ms = (time: number) => `${time.toFixed(1)} ms`;
