/** Binds an object's methods, so that they can be passed on as plain functions. */
export function bindOperations(owner: object): void {
  const bound = new Set(["constructor"]);
  let kind = Object.getPrototypeOf(owner);
  while (kind !== Object.prototype) {
    for (const name of Object.getOwnPropertyNames(kind)) {
      if (bound.has(name)) continue;
      bound.add(name);
      Reflect.set(owner, name, Reflect.get(kind, name).bind(owner));
    }
    kind = Object.getPrototypeOf(kind);
  }
}
