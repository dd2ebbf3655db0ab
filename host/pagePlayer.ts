import type { Unsubscribe } from "./contract";

/** Where the page around the app finds its player. */
const ROOM = "kestova";

/** The web player that plays in this page, for those who measure it; native devices have none. */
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
