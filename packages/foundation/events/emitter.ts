import { attempt } from "./attempt";

type EventMap = Record<string, unknown[]>;
type Handler<Payload extends unknown[]> = (...payload: Payload) => void;

export interface Emitter<Events extends EventMap> {
  on<Name extends keyof Events>(name: Name, handler: Handler<Events[Name]>): Emitter<Events>;
  removeHandler<Name extends keyof Events>(
    name: Name,
    handler: Handler<Events[Name]>,
  ): Emitter<Events>;
  invokeHandler<Name extends keyof Events>(name: Name, ...payload: Events[Name]): void;
}

/** A bus of named events; the type lists the arguments that each event passes to its handlers. */
export function subscriber<Events extends EventMap>(): Emitter<Events> {
  const handlers: { [Name in keyof Events]?: Set<Handler<Events[Name]>> } = {};
  const emitter: Emitter<Events> = {
    on(name, handler) {
      handlers[name] ??= new Set();
      handlers[name].add(handler);
      return emitter;
    },
    removeHandler(name, handler) {
      handlers[name]?.delete(handler);
      return emitter;
    },
    invokeHandler(name, ...payload) {
      // A handler may remove others during the event; those must not be called any more.
      for (const handler of [...(handlers[name] ?? [])]) {
        if (!handlers[name]?.has(handler)) continue;
        attempt(`A handler of "${String(name)}"`, () => handler(...payload));
      }
    },
  };
  return emitter;
}
