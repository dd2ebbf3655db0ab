/*
 * Checks when a component makes room for the Apple TV menu: on that platform, in first place, with
 * neither flag set and an anchor point below 200.
 */
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { expect, it } from "vitest";
import { getMenuFocusStyles } from "./menuFocusStyles";

// A missing anchor point becomes null, which counts as 0 and so leaves room; 200 itself is no
// longer below the bound.
it.each([
  { os: "ios", place: [0, false, false, 150], room: 200 },
  { os: "ios", place: [0, false, false], room: 200 },
  { os: "ios", place: [0, false, false, 200], room: undefined },
  { os: "ios", place: [1, false, false, 150], room: undefined },
  { os: "ios", place: [0, true, false, 150], room: undefined },
  { os: "android", place: [0, false, false, 150], room: undefined },
] as const)(
  "a component at $place leaves room for the menu of $os: $room",
  ({ os, place, room }) => {
    // The host comes first, since the platform is asked during the call.
    installHost(createMemoryHost({ os, isTV: true }));
    const [index, first, second, anchorPoint] = place;
    expect(getMenuFocusStyles(index, first, second, anchorPoint)).toEqual({
      focusable: room ? { marginTop: room } : {},
      container: room ? { marginTop: -room } : {},
    });
  },
);
