import type { PlayerManagerEvents } from "../events";
import { playerManager } from "../playerManager";

/** The handler of each event, or the value that results from it. */
export type PlayerEventTable<Result = void> = {
  readonly [Name in keyof PlayerManagerEvents as string extends Name ? never : Name]?: (
    ...payload: PlayerManagerEvents[Name]
  ) => Result;
};

/** Subscribes to every event of the table and passes on its results. Returns the function that ends that. */
export function listenToPlayer<Result>(
  table: PlayerEventTable<Result>,
  follow: (result: Result) => void = () => {},
): () => void {
  const handlers = Object.entries(table).map(([name, react]) => ({
    name,
    handler: (...payload: unknown[]) => follow(Reflect.apply(react, undefined, payload)),
  }));
  for (const { name, handler } of handlers) playerManager.on(name, handler);
  return () => {
    for (const { name, handler } of handlers) playerManager.removeHandler(name, handler);
  };
}
