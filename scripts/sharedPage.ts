import { resizeWindow } from "@sunvale/foundation/device/testing/resizeWindow";
import { focusTrails } from "@sunvale/rendering/focus/focusTrails";
import { afterEach, beforeAll, vi } from "vitest";
import { cleanup } from "vitest-browser-react";

// One page runs many files without a reload. Each of them finds it as if it were the first.
beforeAll(async () => {
  focusTrails.mark(null);
  focusTrails.change({ from: "", to: "", kept: [] });
  await resizeWindow(1920, 1080);
});
afterEach(async () => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  await cleanup();
});
