import type { PlayerViewProps } from "../contract";
import { playFilm } from "./playFilm";

/** Plays films from an address of the test's own, so that their faults affect no other test. */
export function faultyFilms<Fault extends object>(service: string) {
  return {
    play: (path: string, answer?: Partial<PlayerViewProps>) => playFilm(service + path, answer),
    spoil: (fault: Fault) =>
      fetch(`${service}/service/faults`, {
        method: "POST",
        headers: { "content-type": "application/json" },
        body: JSON.stringify({ ...fault, origin: service }),
      }),
    forgetFaults: () => fetch(`${service}/service/faults?origin=${service}`, { method: "DELETE" }),
  };
}
