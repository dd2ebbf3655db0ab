/*
 * Reads the sources as text and checks which folders import from which, and that the paths named
 * in two documents exist. Imports become paths from the root, which roomOf assigns to a room. Each
 * test collects the offenders in a list that must be empty, so a failure names them all. Folders
 * are read relative to the working directory, which has to be the root.
 */
import { readdirSync, readFileSync } from "node:fs";
import { posix, sep } from "node:path";
import { expect, test } from "vitest";

const { dirname, join, normalize } = posix;

/** Each folder may import from itself and from those before it. */
const ROOMS = [
  "host",
  "config",
  "packages/foundation",
  "packages/rendering",
  "plugins",
  "packages/app",
];
/**
 * The first group holds the target of a static import or export, also where a list over several
 * lines ends in "} from"; the second holds that of import().
 */
const IMPORT =
  /^\s*(?:import|export|\} from)\b[^"'\n]*["']([^"'\n]+)["']|\bimport\(\s*["']([^"']+)["']/gm;

test("the rooms import in one direction", () => {
  const wrong = ROOMS.flatMap((room) =>
    sourcesOf(room).flatMap((file) =>
      importsOf(file)
        .filter((target) => !mayImport(file, room, target))
        .map((target) => `${file} imports ${target}`),
    ),
  );
  expect(wrong).toEqual([]);
});

test("the demo service needs nothing but the configuration's formats", () => {
  const wrong = sourcesOf("demo").flatMap((file) =>
    importsOf(file).filter((target) => !["demo", "config", ""].includes(roomOf(target))),
  );
  expect(wrong).toEqual([]);
});

test("what the documents name is there", () => {
  const files = readdirSync(".", { withFileTypes: true })
    .filter(({ name }) => !/^(?:\.|node_modules$|dist)/.test(name))
    .flatMap((entry) => (entry.isDirectory() ? filesOf(entry.name) : entry.name));
  const named = ["ARCHITECTURE.md", "README.md"].flatMap((document) =>
    [...readFileSync(document, "utf8").matchAll(/`([\w-][\w./-]*)`/g)].map(([, name = ""]) => name),
  );
  const isPath = (name: string) => /\/|\.(?:tsx?|js|cjs|html|css)$/.test(name);
  // The slashes make whole segments match anywhere in a path: "rooms.test.ts" finds
  // "scripts/rooms.test.ts", but "test.ts" does not.
  const isThere = (name: string) =>
    files.some((file) => `/${file}/`.includes(`/${name.replace(/\/$/, "")}/`));
  const paths = named.filter((name) => isPath(name) && !/^(?:dist|res|assets)\b/.test(name));
  // If the pattern stopped finding names, the check below would pass on an empty list.
  expect(paths.length).toBeGreaterThan(50);
  expect(paths.filter((name) => !isThere(name))).toEqual([]);
});

function mayImport(file: string, room: string, target: string): boolean {
  const other = roomOf(target);
  if (other === "demo") return /\.test\.tsx?$/.test(file);
  // External packages have the room "", whose index of -1 is below all others, so they pass.
  return ROOMS.indexOf(other) <= ROOMS.indexOf(room);
}

function sourcesOf(room: string): string[] {
  return filesOf(room).filter((file) => /\.tsx?$/.test(file) && !file.includes("node_modules"));
}

/** The paths of all that a folder holds, with slashes also on Windows. */
function filesOf(folder: string): string[] {
  return readdirSync(folder, { recursive: true, encoding: "utf8" }).map((file) =>
    join(folder, ...file.split(sep)),
  );
}

/** The imports of a module, as paths from the root; external packages keep their names. */
function importsOf(file: string): string[] {
  return [...readFileSync(file, "utf8").matchAll(IMPORT)].map(([, static_, dynamic]) => {
    const target = static_ ?? dynamic ?? "";
    return target.startsWith(".") ? normalize(join(dirname(file), target)) : target;
  });
}

function roomOf(target: string): string {
  const [scope, name = ""] = target.split("/");
  if (scope === "@sunvale") return ROOMS.find((room) => room.endsWith(name)) ?? name;
  return [...ROOMS, "demo"].find((room) => target.startsWith(`${room}/`)) ?? "";
}
