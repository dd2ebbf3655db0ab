import { Dimensions } from "react-native";
import { expect, vi } from "vitest";
import { page } from "vitest/browser";

/** Resolves when React Native knows the new size, too, which it is told with one of the next frames. */
export async function resizeWindow(width: number, height: number): Promise<void> {
  await page.viewport(width, height);
  const isKnown = () => expect(Dimensions.get("window")).toMatchObject({ width, height });
  await vi.waitFor(isKnown, { timeout: 20_000, interval: 5 });
}
