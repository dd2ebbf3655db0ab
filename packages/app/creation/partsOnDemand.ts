/** Parts of the app that only some devices need: they load them before the app is composed. */
export function partsOnDemand<Parts>(load: () => Promise<Parts>) {
  let parts: Parts | undefined;
  return {
    async load(): Promise<void> {
      parts = await load();
    },
    get(): Parts {
      if (!parts) throw new Error("These parts of the app have not been loaded");
      return parts;
    },
  };
}
