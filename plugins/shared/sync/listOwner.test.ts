import { localStorage } from "@sunvale/foundation/storage/storage";
import { getHost, installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { expect, test, vi } from "vitest";
import { createListOwner } from "./listOwner";

const owner = createListOwner({
  namespace: "films",
  readIdentifier: async () => null,
  unsent: { forget: async () => {} },
  isShownToGuests: false,
});
const read = () => localStorage.getItem("list", "films");
const store = (viewer: string) =>
  owner.write(viewer, () => localStorage.setItem("list", [viewer], "films"));

test("nobody gets another's list, even if the device does not store whose it is", async () => {
  installHost(createMemoryHost({ os: "android", isTV: true }));
  await store("ann");
  const { localStorage: device } = getHost();
  const write = device.setItem.bind(device);
  vi.spyOn(device, "setItem").mockImplementation(
    async (key, value, namespace) => key !== "viewer" && write(key, value, namespace),
  );
  await expect(store("bob")).rejects.toThrow("store");
  expect(await owner.readFor("ann", read)).toEqual(["ann"]);
  expect(await owner.readFor("bob", read)).toBeNull();
});
