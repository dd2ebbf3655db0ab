/** A new UUID of version 4, which also works on hosts without `crypto`. */
export function createUUID(): string {
  let counter = Date.now();
  return "xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx".replace(/[xy]/g, (place) => {
    const digit = Math.floor(counter + 16 * Math.random()) % 16;
    counter = Math.floor(counter / 16);
    return (place === "x" ? digit : (digit & 0b0011) | 0b1000).toString(16);
  });
}
