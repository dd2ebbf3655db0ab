// Plain JavaScript, since it runs before any package is installed.
import { spawnSync } from "node:child_process";
import { existsSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { fileURLToPath } from "node:url";

const root = fileURLToPath(new URL("..", import.meta.url));
const [command = "start", ...options] = process.argv.slice(2);

process.chdir(root);
// For "production", npm installs no tools, and React lacks what tests use.
delete process.env.NODE_ENV;
installPackages();
const { register } = await import("tsx/esm/api");
register();
const { run } = await import(`./${command}.ts`);
await run(options).catch((error) => {
  console.error(error.message);
  process.exit(1);
});

function installPackages() {
  if (packagesAreInstalled()) return;
  console.log("Installing packages (once; this takes a minute) ...");
  const fresh = !existsSync("node_modules");
  const { status } = spawnSync("npm", fresh ? ["ci"] : ["install", "--no-save"], {
    stdio: "inherit",
    shell: process.platform === "win32",
  });
  if (status !== 0) {
    // npm 9.2, which Debian installs, rejects the lock file before it compares any versions.
    const { node, npm } = JSON.parse(readFileSync("package.json", "utf8")).engines;
    console.error("Could not install the packages: see npm's message above.");
    console.error(`The packages need Node.js ${node} (here: ${process.version}) and npm ${npm}.`);
    process.exit(1);
  }
}

/** npm records the installed packages in a lock file in node_modules. */
function packagesAreInstalled() {
  const installed = packagesOf(join("node_modules", ".package-lock.json"));
  return Object.entries(packagesOf("package-lock.json")).every(
    ([path, { version, optional }]) =>
      !path.startsWith("node_modules/") ||
      optional ||
      (path in installed && installed[path].version === version),
  );
}

function packagesOf(lockFile) {
  return existsSync(lockFile) ? JSON.parse(readFileSync(lockFile, "utf8")).packages : {};
}
