import { spawn } from "node:child_process";
import { ensureChromium } from "./chromium";

/** Name, command, and the minutes after which the stage counts as hung. */
const STAGES = [
  ["types", "tsc --noEmit", 2],
  ["types on devices", "tsc -p tsconfig.devices.json", 2],
  ["lint", "biome check --error-on-warnings", 2],
  ["unit", "vitest run --project unit", 10],
  ["browser", "vitest run --project browser --project own-page", 10],
  ["end to end", "vitest run --project e2e", 30],
] as const;

/** Runs every stage even after a failure, so that one run shows everything that is broken. */
export async function run() {
  ensureChromium();
  const failed: string[] = [];
  for (const [name, command, minutes] of STAGES) {
    console.log(`\n== ${name}: ${command}`);
    const start = Date.now();
    const problem = await runStage(command, minutes);
    const seconds = ((Date.now() - start) / 1000).toFixed(1);
    console.log(`== ${name}: ${problem ?? "passed"} (${seconds} s)`);
    if (problem) failed.push(`${name} (${problem})`);
  }
  console.log(failed.length ? `\nFailed: ${failed.join(", ")}` : "\nAll passed");
  process.exitCode = failed.length ? 1 : 0;
}

/** Returns the problem, if there was one. The commands are on PATH, since npm starts this script. */
function runStage(command: string, minutes: number): Promise<string | undefined> {
  return new Promise((resolve) => {
    // A process group of its own, so that a hung browser is ended with its stage.
    const child = spawn(command, { shell: true, stdio: "inherit", detached: true });
    let hangs = false;
    const end = () => {
      if (child.pid && process.platform !== "win32") process.kill(-child.pid, "SIGKILL");
      else child.kill();
    };
    const timer = setTimeout(() => {
      hangs = true;
      end();
    }, minutes * 60_000);
    const stop = () => {
      end();
      process.exit(130);
    };
    process.once("SIGINT", stop).once("SIGTERM", stop);
    child.on("close", (code) => {
      clearTimeout(timer);
      process.off("SIGINT", stop).off("SIGTERM", stop);
      if (hangs) resolve(`hung for ${minutes} minutes`);
      else resolve(code === 0 ? undefined : "failed");
    });
  });
}
