/*
 * Checks which copy of the configuration the app starts with: the one that ships or the one it
 * fetches. The tests share one device, so the faults and routes are reset before each. The route
 * for the layout renames the first screen, and `start` returns that name, which tells the two
 * copies apart.
 */
import { runtimeConfigurationUrls } from "@sunvale/config/service/addresses";
import type { FaultName } from "@sunvale/demo/faults";
import type { Route } from "playwright";
import { beforeAll, beforeEach, expect, test } from "vitest";
import { type Device, deviceOpener } from "./device";

const open = deviceOpener();
const PATHS = runtimeConfigurationUrls("");
let device: Device;

beforeAll(async () => {
  device = await open("android_tv");
});
// The old routes go before the new one is set, or those of an earlier test would stay in force.
beforeEach(async () => {
  device.service.faults.length = 0;
  await device.page.unrouteAll();
  await device.page.route(`**${PATHS.layout_url}`, refresh);
});

/** Replaces the configuration: the first screen is called "Home" in the shipped copy, and "Today" in the fresh one. */
async function refresh(route: Route) {
  const response = await route.fetch();
  const body = await response.text();
  await route.fulfill({ response, body: body.replaceAll('"Home"', '"Today"') });
}

/** Restarts the app, and returns the name of its first screen. */
async function start({ page, service }: Device): Promise<string | null> {
  const address = page.url();
  // Leaving the page first keeps late requests of the old run out of the list that is emptied
  // next.
  await page.goto("about:blank");
  service.requests.length = 0;
  await page.goto(address);
  return page
    .getByText(/^(Home|Today)$/)
    .first()
    .textContent();
}

test("the app ends up on the fresh copy, and asks for each file and feed once", async () => {
  expect(await start(device)).toBe("Today");
  const files = device.service.requests
    .map(({ path }) => path)
    .filter((path) => path.endsWith(".json") || path.startsWith("/catalogue/"));
  expect(files).toEqual(expect.arrayContaining(Object.values(PATHS)));
  // A file asked for twice makes the lists differ: a, b, b against a, b.
  expect(files.toSorted()).toEqual([...new Set(files)].toSorted());
});

test("the app starts without a network, from the copy that ships", async () => {
  // Playwright prefers the route added last, so this one also overrides that of the layout. The
  // document and its scripts still load.
  await device.page.route("**/*", (route) =>
    ["fetch", "xhr", "image"].includes(route.request().resourceType())
      ? route.abort()
      : route.continue(),
  );
  expect(await start(device)).toBe("Home");
  // Browsers may revalidate cached pictures without passing the routes; the app itself never sends such requests.
  const asked = device.service.requests.filter(
    ({ headers }) =>
      headers["sec-fetch-dest"] !== "empty" || headers["sec-fetch-mode"] !== "no-cors",
  );
  expect(asked).toEqual([]);
});

test.each<[file: keyof typeof PATHS, answer: FaultName]>([
  ["remote_configurations_url", "error"],
  ["cell_styles_url", "html"],
  ["pipes_endpoints_url", "null"],
  ["pipes_endpoints_url", "{}"],
  ["plugin_configurations_url", "{}"],
  ["layout_url", "no-screens"],
])("the app stays on the copy that ships when %s answers with: %s", async (file, answer) => {
  device.service.faults.push({ path: PATHS[file], answer });
  // Had the app taken the fresh layout despite the fault, the name would be "Today".
  expect(await start(device)).toBe("Home");
  expect(device.errors).toEqual([]);
});
