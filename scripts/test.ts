import { spawn } from "node:child_process";
import { ensureChromium } from "./chromium";

const STAGES = [
  ["types", "tsc --noEmit"],
  ["types on devices", "tsc -p tsconfig.devices.json"],
  ["lint", "biome check --error-on-warnings"],
  ["unit", "vitest run --project unit"],
  ["browser", "vitest run --project browser --project own-page"],
  ["end to end", "vitest run --project e2e"],
] as const;

/** The minutes without any output after which a stage counts as hung. A whole stage may take longer on a slow machine. */
const SILENCE = 15;

/** Runs every stage even after a failure, so that one run shows everything that is broken. */
export async function run() {
  // The stages need not look for it again.
  process.env.CHROMIUM = ensureChromium();
  const failed: string[] = [];
  let lastWords = "";
  for (const [name, command] of STAGES) {
    console.log(`\n== ${name}: ${command}`);
    const start = Date.now();
    const { problem, end } = await runStage(command);
    const seconds = ((Date.now() - start) / 1000).toFixed(1);
    console.log(`== ${name}: ${problem ?? "passed"} (${seconds} s)`);
    if (!problem) continue;
    failed.push(`${name} (${problem})`);
    lastWords += `\n== ${name} ended with:\n${end}`;
  }
  // Whoever sees only the end of a long log learns here what failed.
  console.log(failed.length ? `${lastWords}\nFailed: ${failed.join(", ")}` : "\nAll passed");
  process.exitCode = failed.length ? 1 : 0;
}

/** Returns the problem, if there was one, and the end of the output. The commands are on PATH, since npm starts this. */
function runStage(command: string) {
  return new Promise<{ problem?: string; end: string }>((resolve) => {
    // A process group of its own, so that a hung browser is ended with its stage.
    const child = spawn(`${command} 2>&1`, {
      shell: true,
      stdio: ["inherit", "pipe", "inherit"],
      detached: true,
      env: { FORCE_COLOR: process.stdout.isTTY ? "1" : "0", ...process.env },
    });
    let output = "";
    child.stdout.on("data", (text: Buffer) => {
      clearTimeout(timer);
      timer = setTimeout(hang, SILENCE * 60_000);
      process.stdout.write(text);
      output = (output + text).slice(-4000);
    });
    let hangs = false;
    const end = () => {
      if (child.pid && process.platform !== "win32") process.kill(-child.pid, "SIGKILL");
      else child.kill();
    };
    const hang = () => {
      hangs = true;
      end();
    };
    let timer = setTimeout(hang, SILENCE * 60_000);
    const stop = () => {
      end();
      process.exit(130);
    };
    process.once("SIGINT", stop).once("SIGTERM", stop);
    child.on("close", (code) => {
      clearTimeout(timer);
      process.off("SIGINT", stop).off("SIGTERM", stop);
      const problem = hangs ? `silent for ${SILENCE} minutes` : code === 0 ? undefined : "failed";
      resolve({ problem, end: output });
    });
  });
}
