import { spawnSync } from "node:child_process";

/** A program may exist and not start: it may be made for another processor, or only ask for a package. */
export function starts(program: string): boolean {
  return spawnSync(program, ["--version"], { stdio: "ignore" }).status === 0;
}
