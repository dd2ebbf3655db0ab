/*
 * Shows that a phone on its side gets more columns, 3 * 844 / 390 = 6.49 rounded down to 6, while
 * an upright phone and tablets keep the configured number.
 */
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { expect, it } from "vitest";
import { columnsOn } from "./columns";

it.each([
  ["an upright phone", 390, 844, 3, 3],
  ["a phone on its side", 844, 390, 3, 6],
  ["a tablet on its side", 1024, 768, 5, 5],
  ["an upright tablet", 768, 1024, 5, 5],
])("%s of %i x %i shows %i columns as %i", (_, width, height, configured, shown) => {
  installHost(createMemoryHost({ os: "ios", isTV: false }));
  expect(columnsOn({ width, height }, configured)).toBe(shown);
});
