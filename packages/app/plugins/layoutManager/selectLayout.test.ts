import { createOrvoStore } from "@sunvale/foundation/createStore";
import { localStorage } from "@sunvale/foundation/storage/storage";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { beginFiles, endFiles } from "../../startup/configuration/configurationParts";
import { NAMESPACE } from "./experiment";
import { selectLayout } from "./selectLayout";

const answer = vi.fn<(body: string) => unknown>();
let settings: unknown;

beforeEach(() => {
  const host = createMemoryHost({
    os: "android",
    isTV: true,
    settings: { experimentServiceUrl: "https://lab", serviceOrigin: "https://assets" },
  });
  installHost(host);
  host.sessionStorage.setItem("countryCode", '"ES"', "kestova.v2");
  createOrvoStore();
  vi.stubGlobal("fetch", async (url: string, { body }: { body: string }) => {
    const isFile = url === "https://plugins";
    const plugin = { identifier: "layout_manager" };
    const content = isFile
      ? [{ plugin, configuration_json: JSON.stringify(settings) }]
      : answer(body);
    return Response.json(content, { status: content ? 200 : 500 });
  });
});
afterEach(() => {
  vi.unstubAllGlobals();
  answer.mockReset();
});

const urls = {
  plugin_configurations_url: "https://plugins",
  layout_url: "https://assets/layout.json",
  cell_styles_url: "https://assets/cells.json",
};
const plugin = { name: "", identifier: "layout_manager", type: "general", module: {} };

/** Starts the app once more, and returns the layout that it gets. */
async function start(configured: unknown, isTablet = false) {
  settings = configured;
  endFiles();
  beginFiles();
  const selected = await selectLayout({ runtimeConfigurationUrls: urls, plugin, isTablet });
  const url = isTablet ? selected?.tablet_layout_url : selected?.layout_url;
  return url ? /^https:\/\/assets\/.+\/layouts\/(\w+)\.json$/.exec(url)?.[1] : null;
}

const geo = (...countries: string[]) => ({
  geo_is_enabled: "true",
  geo_countries_list: countries,
  geo_layout: "iberia",
  experiment_is_enabled: true,
  experiment_id: "1",
});
const experiment = (experiment_id: string) => ({ experiment_is_enabled: true, experiment_id });
const assigned = {
  assigned: true,
  experiment: { treatment_layout: "bold", treatment_layout_tablet: "wide" },
};

test("the country decides before any experiment", async () => {
  expect(await start(geo("PT", "ES"))).toBe("iberia");
  expect(await start(geo("PT"))).toBeNull();
  expect(answer).not.toHaveBeenCalled();
});

test("a device keeps what an experiment gave it until there is another one", async () => {
  answer.mockReturnValue(assigned);
  expect(await start(experiment("1"))).toBe("bold");
  expect(await start(experiment("1"))).toBe("bold");
  expect(answer).toHaveBeenCalledOnce();
  answer.mockReturnValue({ assigned: false });
  expect(await start(experiment("2"))).toBeNull();
  expect(await start(experiment("2"))).toBeNull();
  expect(answer).toHaveBeenCalledTimes(2);
  await start({});
  expect(await localStorage.getItem("experiment_id", NAMESPACE)).toBeNull();
});

test("a tablet gets the layout made for it", async () => {
  answer.mockReturnValue(assigned);
  expect(await start(experiment("1"), true)).toBe("wide");
});

test.each([
  ["a service that fails", undefined],
  ["an answer that is none", { error: "sign in first" }],
])("%s is asked again at the next start", async (_, first) => {
  answer.mockReturnValueOnce(first).mockReturnValue(assigned);
  expect(await start(experiment("1"))).toBeNull();
  expect(await start(experiment("1"))).toBe("bold");
});

test("missing settings change nothing", async () => {
  answer.mockReturnValue(assigned);
  await start(experiment("1"));
  expect(await start(null)).toBeNull();
  expect(await start(experiment("1"))).toBe("bold");
  expect(answer).toHaveBeenCalledOnce();
});
