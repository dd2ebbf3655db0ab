import type { Unsubscribe } from "./contract";

/** The property of the window that makes the player available to other code on the page. */
const ROOM = "kestova";

/** The web player of this page, for code that measures playback; native devices have none. */
export const getPagePlayer = (): unknown =>
  Reflect.get(Object(Reflect.get(globalThis, ROOM)), "player");

export function exposePagePlayer(player: object): Unsubscribe {
  const room: object = Object(Reflect.get(globalThis, ROOM));
  Reflect.set(room, "player", player);
  Reflect.set(globalThis, ROOM, room);
  return () => {
    if (getPagePlayer() === player) Reflect.deleteProperty(room, "player");
  };
}
