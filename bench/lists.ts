/*
 * Measures the average time of saving one film's position while 200 listeners each look up their
 * own cell's item.
 */
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { Manager } from "@sunvale/plugins/continue-watching/Manager";

const CELLS = 200;
const BEGUN = 20;
const SAVES = 50;

const film = (id: number) => ({ id: `${id}`, title: `Title ${id}`, extensions: { duration: 90 } });

/** Milliseconds until all cells' progress bars are notified of a position saved during a film. */
export async function measureSave(): Promise<number> {
  installHost(createMemoryHost({ os: "android", isTV: true }));
  const manager = new Manager();
  const watched = { resumeTime: 30, progress: 0.3 };
  const save = (id: number) =>
    manager.setItem({
      ...film(id),
      extensions: { ...watched, resumeLastUpdate: Date.now() },
    });
  // Films 0 to 19 are saved before any listener exists, so this setup notifies none of them, and
  // 20 of the 200 cells have a stored position.
  for (let id = 0; id < BEGUN; id++) await save(id);
  const cells = Array.from({ length: CELLS }, (_, id) => film(id));
  for (const cell of cells) manager.addDataSourceListener(() => manager.getDecoratedItem(cell));
  const start = performance.now();
  // Each save is awaited before the next, so saves never overlap.
  for (let time = 0; time < SAVES; time++) await save(0);
  return (performance.now() - start) / SAVES;
}
