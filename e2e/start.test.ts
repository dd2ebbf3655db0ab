/*
 * Runs the start command as a child process, finds the page's address in what it prints and opens
 * that page as a television. Source files are then touched in turn, and a fault posted to the demo
 * service shows whether its state outlived the reload. The child sits in a module variable, so it
 * is killed even when the test fails.
 */
import { type ChildProcess, spawn } from "node:child_process";
import { utimesSync } from "node:fs";
import { afterAll, expect, test } from "vitest";
import { deviceOpener } from "./device";

const open = deviceOpener();
let start: ChildProcess | undefined;

afterAll(() => start?.kill());

test("the start command prints the address of a living page, which follows its sources", async () => {
  start = spawn(process.execPath, ["scripts/run.js", "start"], {
    env: { ...process.env, PORT: "0" },
  });
  const address = await new Promise<string>((resolve, reject) => {
    let output = "";
    const read = (text: Buffer) => {
      output += text;
      const [found] = /http:\S+/.exec(output) ?? [];
      if (found) resolve(found);
    };
    start?.stdout?.on("data", read);
    start?.stderr?.on("data", read);
    // Has no effect once the address is found, so killing the child at the end rejects nothing.
    start?.on("exit", () => reject(new Error(output)));
  });
  const { page } = await open("android_tv", {}, { url: address });
  const home = page.getByText("Home", { exact: true }).first();
  await home.waitFor();

  /** Has the page reload as if an editor had saved this file. */
  const save = async (file: string) => {
    // Listening starts before the file is touched, or a quick reload could be missed.
    const reloaded = page.waitForEvent("load");
    utimesSync(file, new Date(), new Date());
    await reloaded;
    await home.waitFor();
  };
  // What the demo service was told lasts until its own code or its words change.
  const faults = `${address}service/faults`;
  // The first round's fault is kept, which gives 1. The second round adds another, and saving the
  // feeds drops both, which gives 0.
  for (const [file, count] of [
    ["packages/app/entry.tsx", 1],
    ["demo/feeds/feeds.ts", 0],
    ["demo/catalogue/titles.en.txt", 0],
  ] as const) {
    await fetch(faults, { method: "POST", body: JSON.stringify({ path: "/nowhere" }) });
    await save(file);
    expect(await (await fetch(faults)).json()).toHaveLength(count);
  }
});
