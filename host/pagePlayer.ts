/** The web player that the page around the app exposes; native devices have none. */
export const getPagePlayer = (): unknown =>
  Reflect.get(Object(Reflect.get(globalThis, "kestova")), "player");
