import { spawnSync } from "node:child_process";

/** A program that is there may still not start: made for another processor, or a script that only asks for a package. */
export function starts(program: string): boolean {
  return spawnSync(program, ["--version"], { stdio: "ignore" }).status === 0;
}
