import { type ChildProcess, spawn } from "node:child_process";
import { afterAll, test } from "vitest";
import { deviceOpener } from "./device";

const open = deviceOpener();
let start: ChildProcess | undefined;

afterAll(() => start?.kill());

test("the start command prints the address of a living page", async () => {
  start = spawn(process.execPath, ["scripts/run.js", "start"], {
    env: { ...process.env, NODE_ENV: "development", PORT: "0" },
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
    start?.on("exit", () => reject(new Error(output)));
  });
  const { page } = await open("android_tv", {}, { url: address });
  await page.getByText("Home", { exact: true }).first().waitFor();
});
