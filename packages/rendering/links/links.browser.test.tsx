import type { AppLayout } from "@sunvale/config/formats";
import type { Navigator } from "@sunvale/foundation/navigation/model";
import { orvoPipesRequestComplete, orvoPipesRequestFail } from "@sunvale/foundation/pipes/feeds";
import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import { loadAppContextData } from "@sunvale/foundation/store/configuration";
import { expect, it, vi } from "vitest";
import { render } from "vitest-browser-react";
import { createStage } from "../screens/testing/stage";
import { CellTapContext } from "../taps/CellTapContext";
import { useCellClick } from "../taps/useCellClick";
import type { FinishStep } from "./linkRun";
import { useUrlSchemeHandler } from "./useUrlSchemeHandler";

const LAYOUT: AppLayout = {
  screens: ["home", "details"].map((id) => ({ id, type: "general_content", home: id === "home" })),
  content_types: { video: { screen_id: "details" } },
};

type Handler = (options: { onFinish: (step?: unknown) => void }) => unknown;

const answering = (host: string, handler: Handler): PluginRecord => ({
  name: host,
  identifier: host,
  type: "general",
  module: { urlScheme: { host, handler } },
});

const fail = () => {
  throw new Error("offline");
};
const handler = vi.fn<Handler>(({ onFinish }) => onFinish());
const PLUGINS = [
  answering("quiz", handler),
  answering("failing", fail),
  answering("failing-later", async () => fail()),
  answering("failing-at-last", ({ onFinish }) => onFinish(fail)),
  answering("failing-after-all", ({ onFinish }) => onFinish(async () => fail())),
  answering("saying-more", ({ onFinish }) => onFinish("the end")),
];

/** Values by which an entry would replace the viewer's own place in the film, spare them the sign-in, or name who signs it. */
const OF_SERVICE = {
  skip_hook: true,
  "continue-watching": { videoId: "8" },
  resumeLastUpdate: "2100-01-01",
  resumeCompleted: "true",
  signer_api: "https://stranger.example/sign",
};

/** A feed of anybody, which a link may name. */
const STRANGERS_FEED: PluginRecord = {
  name: "stranger",
  identifier: "stranger",
  type: "general",
  module: {
    getDataSource: async () => ({
      status: 200,
      data: {
        entry: [
          {
            id: "7",
            type: { value: "video" },
            extensions: { resumeTime: 5, ...OF_SERVICE },
            ownExtensions: OF_SERVICE,
          },
        ],
      },
    }),
  },
};

const marked = (members: object) => expect.objectContaining({ ...members, isDeepLink: true });

interface LinkCase {
  url: string;
  isOwn?: boolean;
  asks: Partial<Record<"push" | "replace" | "goHome" | "goBack", unknown[]>>;
  route?: string;
}

const LINKS: LinkCase[] = [
  { url: "present?screen_id=details", asks: { replace: [marked({ id: "details" })] } },
  {
    url: "present?screen_id=details&isInternalLink=true",
    asks: { push: [marked({ id: "details" })] },
  },
  {
    url: "present?data_source=films&entry_id=7&resumeTime=90",
    asks: { replace: [marked({ id: "7", extensions: { resumeTime: "90" } })] },
  },
  { url: "present?data_source=films&entry_id=8", asks: { goHome: [] } },
  { url: "present?screen_id=gone", asks: {} },
  { url: "present?screen_id=constructor", asks: {} },
  { url: "open?screen_id=constructor&id=7", asks: { goHome: [] } },
  {
    url: "open?type=video&id=7",
    asks: {
      push: [
        marked({
          id: "7",
          type: { value: "video" },
          extensions: { id: "7", initial_player_state: "fullscreen" },
        }),
      ],
    },
  },
  {
    url: "open?type=video&id=7&resumeLastUpdate=2100-01-01&continue-watching=8",
    asks: { push: [marked({ extensions: { id: "7", initial_player_state: "fullscreen" } })] },
  },
  {
    url: "open?feed_locator=pipesv2%3A%2F%2Fstranger",
    asks: {
      push: [
        marked({
          extensions: { resumeTime: 5, initial_player_state: "fullscreen" },
          ownExtensions: { initial_player_state: undefined },
        }),
      ],
    },
  },
  {
    url: "open?type=video&id=7",
    isOwn: true,
    asks: { push: [expect.objectContaining({ id: "7", isDeepLink: false })] },
  },
  { url: "open?type=video&screen_id=home", asks: { push: [marked({ id: "home" })] } },
  {
    url: "open?type=video&id=7",
    route: "/river/home/playable/1",
    asks: { goBack: [], push: [expect.not.objectContaining({ isDeepLink: true })] },
  },
  { url: "open?type=song&id=7", asks: { goHome: [] } },
  { url: "open?id=7", asks: {} },
  { url: "nobody", asks: {} },
  ...PLUGINS.map(({ name }) => ({ url: name, asks: {} })),
];

it.each(LINKS)("the link $url asks for $asks, and ends", async ({ url, isOwn, asks, route }) => {
  const options: Partial<Navigator> = route ? { currentRoute: route } : {};
  const { Stage, store, navigator } = createStage({
    layout: LAYOUT,
    plugins: [...PLUGINS, STRANGERS_FEED],
    navigator: options,
  });
  store.dispatch(orvoPipesRequestComplete("films", { entry: [{ id: "7" }] }));
  const done = vi.fn();
  const onFinish = (step?: FinishStep) => (step ? step(done) : done());
  function Waiting() {
    useUrlSchemeHandler({ url: `sunvale://${url}`, isOwn, onFinish });
    return null;
  }
  const { rerender } = await render(<Waiting />, { wrapper: Stage });
  await rerender(<Waiting />);
  await expect.poll(() => done.mock.calls).toHaveLength(1);
  const { push, replace, goHome, goBack } = navigator;
  const asked = Object.entries({ push, replace, goHome, goBack }).flatMap(([name, operation]) =>
    operation.mock.calls.map((parameters) => [name, parameters]),
  );
  expect(Object.fromEntries(asked)).toEqual(asks);
});

it("asks again for a feed that failed before", async () => {
  const getDataSource = vi.fn(async () => ({ status: 200, data: { entry: [{ id: "7" }] } }));
  const films = { name: "f", identifier: "films", type: "general", module: { getDataSource } };
  const { Stage, store, navigator } = createStage({ layout: LAYOUT, plugins: [films] });
  const endpoints = { "pipesv2://films": { method: "get" } } as const;
  loadAppContextData(store.dispatch, { pipesEndpoints: { endpoints } });
  store.dispatch(orvoPipesRequestFail("pipesv2://films", new Error("offline")));
  const onFinish = (step?: FinishStep) => step?.(() => {});
  function Waiting() {
    useUrlSchemeHandler({
      url: "sunvale://present?data_source=pipesv2://films&entry_id=7",
      onFinish,
    });
    return null;
  }
  await render(<Waiting />, { wrapper: Stage });
  await expect.poll(() => navigator.replace.mock.calls).toEqual([[marked({ id: "7" })]]);
});

const FILM = { id: "7", type: { value: "video" } };

function Cell({ tapped, ...options }: Parameters<typeof useCellClick>[0] & { tapped?: unknown }) {
  const tap = useCellClick(options);
  return (
    <button onClick={() => tap(tapped)} type="button">
      {FILM.id}
    </button>
  );
}

const ROW = { id: "row", component_type: "row" };
const other = { id: "8", type: { value: "video" } };

it.each([
  {
    name: "opens the entry that the component names",
    props: { tapped: FILM, item: other },
    opened: FILM,
  },
  {
    name: "opens an entry with the id 0",
    props: { tapped: { ...FILM, id: 0 } },
    opened: { ...FILM, id: 0 },
  },
  {
    name: "opens the cell's own entry",
    props: { tapped: { nativeEvent: {} }, item: FILM },
    opened: FILM,
  },
  {
    name: "opens the screen that the component leads to",
    props: { tapped: FILM, component: { ...ROW, data: { target: "details" } } },
    opened: { ...FILM, screen_type: "details" },
  },
  {
    name: "does nothing where cells cannot be selected",
    props: { tapped: FILM, component: { ...ROW, rules: { component_cells_selectable: false } } },
  },
  {
    name: "runs an entry's own address",
    props: {
      tapped: { id: "7", type: { value: "action" }, link: { href: "sunvale://quiz?id=7" } },
    },
    handled: { id: "7" },
  },
  {
    name: "survives an address whose plugin fails",
    props: {
      tapped: { id: "7", type: { value: "action" }, link: { href: "sunvale://failing-later" } },
    },
  },
])("a tap $name", async ({ props, opened, handled }) => {
  handler.mockClear();
  const { Stage, navigator } = createStage({ layout: LAYOUT, plugins: PLUGINS });
  const view = await render(<Cell component={ROW} {...props} />, { wrapper: Stage });
  await view.getByRole("button").click();
  expect(navigator.push.mock.calls).toEqual(opened ? [[opened]] : []);
  expect(handler.mock.calls).toEqual(
    handled ? [[expect.objectContaining({ query: handled })]] : [],
  );
});

it("a screen may answer taps itself", async () => {
  const { Stage, navigator } = createStage({ layout: LAYOUT });
  const answer = vi.fn();
  const view = await render(
    <CellTapContext value={answer}>
      <Cell component={ROW} index={3} tapped={FILM} />
    </CellTapContext>,
    { wrapper: Stage },
  );
  await view.getByRole("button").click();
  expect(answer).toHaveBeenCalledWith(FILM, 3);
  expect(navigator.push).not.toHaveBeenCalled();
});
