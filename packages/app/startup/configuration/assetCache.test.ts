/*
 * Runs `cacheAssets` against an in-memory host whose file store is the set `disk`. Before `start`,
 * a test can make one address fail through `refused` or hold all downloads back through
 * `download`; both are reset before each test, as is the disk. `start` passes a layout with the
 * given images and a cell style that names the logo, and returns the image names found in the
 * resulting layout.
 */
import type { AppLayout } from "@sunvale/config/formats";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { beforeEach, expect, test, vi } from "vitest";
import { cacheAssets } from "./assetCache";

const disk = new Set<string>();
let refused: string | undefined;
let download: Promise<unknown>;

beforeEach(() => {
  disk.clear();
  refused = undefined;
  download = Promise.resolve();
  installHost({
    ...createMemoryHost({ os: "android", isTV: false }),
    offlineAssets: {
      getFilesDirectory: async () => "/files",
      async storeFiles(files) {
        await download;
        const saved = files.filter(({ url }) => url !== refused);
        for (const { file } of saved) disk.add(file);
        return saved.map(({ file }) => ({ [`file://${file}`]: true }));
      },
      delete: async (path) => disk.delete(path),
    },
  });
});

const [LOGO, POSTER] = ["https://host/logo.png?v=1", "https://host/poster.jpg"];

async function start(id: string, ...images: string[]) {
  const layout: AppLayout = { id, screens: [{ id: "home", type: "river", data: { images } }] };
  const cellStyles = {
    cell: { plugin_identifier: "cell_1_tv", configuration: { assets: { icon: LOGO } } },
  };
  const cached = await cacheAssets({ layout, pluginConfigurations: undefined, cellStyles });
  // `Object` turns a missing value into an empty object, so reading `images` gives undefined
  // instead of throwing.
  const shown: string[] = Object(cached.layout?.screens?.[0]?.data).images;
  return { cached, shown };
}

test("a start names images by their files, and brings the files up to date", async () => {
  const first = await start("summer", LOGO, POSTER, "https://host/LOUD.PNG");
  expect(first.shown[2]).toBe("https://host/LOUD.PNG");
  expect(first.cached.pluginConfigurations).toBeUndefined();
  expect(disk.size).toBe(3);
  for (const file of first.shown.slice(0, 2)) expect(disk).toContain(file);

  expect((await start("summer", LOGO, POSTER)).shown).toEqual(first.shown.slice(0, 2));

  // Asks for `logo.png?v=2`. The poster is no longer named, so its file has to go.
  const renewed = await start("summer", LOGO.replace("1", "2"));
  expect(disk).toContain(renewed.shown[0]);
  expect(disk).not.toContain(first.shown[1]);

  // The cell style names the logo at this start too, hence two files although only the poster is
  // passed.
  await start("winter", POSTER);
  expect(disk.size).toBe(2);
});

test("an image that cannot be had keeps its address, also at the next start", async () => {
  refused = POSTER;
  expect((await start("summer", POSTER)).shown).toEqual([POSTER]);
  expect((await start("summer", POSTER)).shown).toEqual([POSTER]);
});

test("images whose addresses differ only in their queries stay different", async () => {
  const search = "https://host/icon.png?of=search";
  const { shown } = await start("summer", "https://host/icon.png?of=home", search);
  // Both addresses share the path `icon.png`; the first gets a file and the second keeps its
  // address, so neither shows the other's picture.
  expect(disk).toContain(shown[0]);
  expect(shown[1]).toBe(search);
});

test("images that take long keep their addresses at this start, and are there at the next", async () => {
  // Faked before the start, so that a time limit set during `cacheAssets` runs on these timers.
  vi.useFakeTimers();
  let arrive = () => {};
  download = new Promise<void>((resolve) => {
    arrive = resolve;
  });
  const first = start("summer", POSTER);
  // The download is still pending after these 10 seconds, so `first` can settle only by no longer
  // waiting for it.
  await vi.advanceTimersByTimeAsync(10_000);
  expect((await first).shown).toEqual([POSTER]);
  arrive();
  // Lets the released download finish storing before the real timers return.
  await vi.advanceTimersByTimeAsync(0);
  vi.useRealTimers();
  expect(disk).toContain((await start("summer", POSTER)).shown[0]);
});
