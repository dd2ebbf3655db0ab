/*
 * Runs the whole web view screen in a browser against a mocked device view, from the configured
 * address to what the device is told to load. `open` builds a stage, stores a token, renders the
 * screen and returns helpers; a test then plays the device by calling the props that the mock has
 * recorded. Results are read from those props, the navigator, the hook's callback and the host's
 * records. As the props change only when React renders again, tests poll for them after a report
 * or a click.
 */
import type { PipesEndpointsFile } from "@sunvale/config/formats";
import { ORIENTATIONS } from "@sunvale/foundation/device/orientation";
import { resizeWindow } from "@sunvale/foundation/device/testing/resizeWindow";
import type { NavigationStackEntry, Navigator } from "@sunvale/foundation/navigation/model";
import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import { sessionStorage } from "@sunvale/foundation/storage/storage";
import { loadAppContextData } from "@sunvale/foundation/store/configuration";
import type { PageState, PageViewProps } from "@sunvale/host/web-view/contract";
import { createStage } from "@sunvale/rendering/screens/testing/stage";
import { beforeEach, expect, test, vi } from "vitest";
import { render } from "vitest-browser-react";
import { WebviewComponent } from "./component/WebviewComponent";
import type { WebViewScreenProps } from "./model";
import { webviewScreen } from "./plugin";
import { skipHookHandler } from "./runOnce";
import { WebViewScreen } from "./WebViewScreen";

/**
 * Browsers cannot send headers for an embedded page or refuse to load one, so this stand-in records the props that a
 * device would get.
 */
const device = vi.hoisted(() => ({ page: undefined as PageViewProps | undefined }));
// Vitest moves this call above the imports, so the factory can use `device` only because
// `vi.hoisted` creates it just as early. The mock draws nothing, and `device.page` holds the props
// of the latest render.
vi.mock("@sunvale/host/web-view/PageView", () => ({
  PageView: (props: PageViewProps) => {
    device.page = props;
    return null;
  },
}));

const SITE = "https://sunvale.example";
const ADDRESS = `${SITE}/help`;

// Both resets undo state that outlives a test: the recorded props, and the skip flag, which a page
// with `run_hook_once` leaves set for the whole module.
beforeEach(async () => {
  await resizeWindow(390, 844);
  device.page = undefined;
  skipHookHandler.shouldSkipHook = false;
});

type Values = Record<string, unknown>;

/**
 * A report made from these values tells of a finished load without any history; tests override
 * just what they are about.
 */
const PAGE = { loading: false, canGoBack: false, canGoForward: false };

/** The site's endpoint requires the viewer's token, in a header and in the address. */
const ENDPOINTS: PipesEndpointsFile = {
  endpoints: {
    "pipesv2://pages": { method: "get" },
    [`${SITE}/`]: {
      method: "get",
      context_obj: [
        { key: "login.token", type: "bearerHeader" },
        { key: "login.token", mapper: "pass", type: "query" },
      ],
    },
  },
};

interface OpenOptions {
  props?: WebViewScreenProps;
  data?: Values;
  plugins?: PluginRecord[];
  os?: string;
  /** Whether the device has an app for an address. */
  canOpen?: () => Promise<boolean>;
  /** Whether the page stands before home, so that there is none yet. */
  isBeforeHome?: boolean;
  navigator?: Partial<Navigator>;
}

/**
 * Renders the screen with the endpoints and the token already in place, so that the first address
 * can be built with them. `general` overrides the configured values, and `custom_url: ""` gives a
 * screen without an address.
 */
async function open(general: Values = {}, options: OpenOptions = {}) {
  const { props, data, plugins, os = "ios", canOpen = async () => true, isBeforeHome } = options;
  const screen = {
    id: "help",
    type: "webview_screen_kf",
    general: { custom_url: ADDRESS, ...general },
    data,
  };
  const stage = createStage({
    os,
    isTV: false,
    layout: { screens: [screen] },
    plugins,
    navigator: {
      // Before home there is nothing to go back to. A test's own navigator members come last and
      // therefore win.
      canGoBack: () => !isBeforeHome,
      inPlaceOfHome: isBeforeHome ? "hook" : null,
      ...options.navigator,
    },
  });
  const { Stage, store, host } = stage;
  loadAppContextData(store.dispatch, { pipesEndpoints: ENDPOINTS });
  // Stored as `token` in the namespace `login`, which is what the endpoint's key `login.token`
  // refers to.
  await sessionStorage.setItem("token", "s3cret", "login");
  const shared = vi.spyOn(host.dialogs, "share");
  vi.spyOn(host.links, "canOpen").mockImplementation(canOpen);
  const view = await render(<WebViewScreen screenData={screen} {...props} />, { wrapper: Stage });
  // Throws while nothing is recorded, which makes a poll on it try again instead of passing on
  // undefined.
  const page = () => {
    if (!device.page) throw new Error("No page is shown");
    return device.page;
  };
  return {
    ...stage,
    view,
    page,
    shared,
    // Waits for the first recorded props, then reads them anew, so the caller gets the current
    // ones.
    isShown: () => expect.poll(page).toBeDefined().then(page),
    report: (state: Partial<PageState>) =>
      page().onNavigationState?.({ ...PAGE, url: ADDRESS, title: "Help", ...state }),
  };
}

test("what lets the viewer into a site goes to that site alone", async () => {
  const general = {
    use_pipes_endpoint: true,
    hide_webview_nav_bar: false,
    show_reload_button: false,
  };
  const { view, page, report, isShown, shared, host } = await open(general);
  await isShown();
  const headers = { Authorization: "Bearer s3cret" };
  // The query parameter takes its name from `mapper`, hence `pass`; the same token also goes into
  // the bearer header.
  expect(page().source).toEqual({ uri: `${ADDRESS}?pass=s3cret`, headers });

  // The device reports the address that it really opened, token included. The bar, the shared text
  // and the analytics must all show it without the parameter.
  report({ url: `${ADDRESS}?pass=s3cret` });
  await view.getByTestId("share-button").click();
  await expect.element(view.getByTestId("page-address-text")).toHaveTextContent(ADDRESS);
  expect(shared.mock.calls).toEqual([[{ message: "Help", url: ADDRESS }]]);
  expect(host.analyticsEvents).toMatchObject([
    { name: "Loaded webview page", payload: { URL: ADDRESS } },
  ]);
  expect(JSON.stringify(host.analyticsEvents)).not.toContain("s3cret");

  // Plays a click on a link: the screen lets it load and makes it the new source, whose headers
  // are worked out afresh for that address.
  const click = async (url: string) => {
    expect(page().shouldLoad?.({ url, navigationType: "click" })).toBe(true);
    await expect.poll(() => page().source.uri).toBe(url);
    return page().source.headers;
  };
  // This host merely begins with the site's name, so comparing the start of the text would wrongly
  // match it. The next click is back on the site and gets the headers again.
  expect(await click("https://sunvale.example.evil.example/")).toBeUndefined();
  expect(await click(`${SITE}/terms`)).toEqual(headers);
});

test("a page that the device has ended is loaded again where the viewer was", async () => {
  const { page, report, isShown } = await open();
  await isShown();
  report({ url: `${SITE}/payment/3` });
  // The last reported address counts here, not the configured one: a reload of `/help` would lose
  // the viewer's place in the payment.
  page().onEnd?.();
  await expect.poll(() => page().source.uri).toBe(`${SITE}/payment/3`);
});

test("an address that names the site only in a placeholder gets nothing of what lets the viewer in", async () => {
  const custom_url = "https://{{search.q}}sunvale.example/help";
  const { page, isShown } = await open({ use_pipes_endpoint: true, custom_url });
  await isShown();
  // The placeholder leaves the host unknown, so the endpoint does not apply: the address stays as
  // configured, and the headers are an empty record.
  expect(page().source).toEqual({ uri: custom_url, headers: {} });
});

const HOOK = { payload: { id: "film" }, hookPlugin: { screen_id: "help" } };

test.each([
  ["the bar", { hide_webview_nav_bar: false }, "close-button"],
  ["the button over the page", { show_floating_close_button: true }, "webview_close_button"],
])(
  "a page before another screen that is closed by %s ends its flow",
  async (_, general, button) => {
    const callback = vi.fn();
    const { view, navigator } = await open(general, { props: { ...HOOK, callback } });
    await view.getByTestId(button).click();
    // A hook is closed through its callback alone, with the payload that it was given; the
    // navigator stays untouched.
    expect(callback.mock.calls).toEqual([[{ success: false, payload: HOOK.payload }]]);
    expect(navigator.goBack).not.toHaveBeenCalled();
  },
);

test.each<[string, Values, (page: PageViewProps) => void]>([
  ["has no address", { custom_url: "" }, () => {}],
  ["fails", {}, (page) => page.onError?.("no answer")],
  ["tells of an error", {}, (page) => page.onErrorPage?.()],
  [
    "leads to another site",
    {},
    (page) => page.onNavigationState?.({ ...PAGE, url: "https://bank.example/", title: "Bank" }),
  ],
])("an iPhone's viewer can leave a page before a film that %s", async (_, general, happens) => {
  const callback = vi.fn();
  const { view, isShown, report } = await open(general, { props: { ...HOOK, callback } });
  const button = view.getByTestId("webview_close_button");
  // With an address, a good load comes first: it shows that the button is hidden on a working
  // page, and it fixes the site that a later report is compared with. Without one no page is ever
  // drawn, so waiting for it would fail.
  if (general.custom_url !== "") {
    await isShown();
    report({});
    expect(button.elements()).toEqual([]);
    happens(await isShown());
  }
  await button.click();
  expect(callback.mock.calls).toEqual([[{ success: false, payload: HOOK.payload }]]);
});

test.each(["allow_screen_plugin_presentation", "hide_app_nav_bar"])(
  "an iPhone's viewer can leave a failed page that hides the app's bar by %s",
  async (key) => {
    const { view, isShown, navigator } = await open({ [key]: true });
    // No hook here, so the button has to lead back through the navigator.
    (await isShown()).onError?.("no answer");
    await view.getByTestId("webview_close_button").click();
    expect(navigator.goBack).toHaveBeenCalledOnce();
  },
);

test.each([
  ["android", false, "leaves the app, as Back does"],
  ["android", true, "leads home if it is shown only once"],
  ["ios", true, "leads home if it is shown only once"],
])("closing a page before home on %s (once: %s) %s", async (os, run_hook_once) => {
  const callback = vi.fn();
  const general = { show_floating_close_button: true, run_hook_once };
  const options = { os, isBeforeHome: true, props: { ...HOOK, callback } };
  const { view, host } = await open(general, options);
  await view.getByTestId("webview_close_button").click();
  const hasLeft = host.sentEvents.some(({ name }) => name === "moveAppToBackground");
  expect(hasLeft).toBe(!run_hook_once);
  // Shown once, the page answers with success and the flow goes on to home. Otherwise the app
  // moves to the background and the flow gets no answer at all.
  const answers = run_hook_once ? [[{ success: true, payload: HOOK.payload }]] : [];
  expect(callback.mock.calls).toEqual(answers);
});

// The first address fails on its scheme although the device could open it. The second is a web
// address, but the rejected check counts as a no.
test.each([
  ["is none of the web", "sunvale-shop://cart", async () => true],
  ["cannot be checked", ADDRESS, async () => Promise.reject(new Error("no answer"))],
])(
  "an address that %s opens outside the app, and the screen is left",
  async (_, custom_url, canOpen) => {
    const screen = await open({ custom_url }, { canOpen });
    await expect.poll(() => screen.navigator.goBack).toHaveBeenCalledOnce();
    expect(screen.host.openedUrls).toEqual([custom_url]);

    // The same address as a hook: the flow's callback is called in place of `goBack`, and in
    // neither case was a page drawn.
    const callback = vi.fn();
    const hook = await open({ custom_url }, { canOpen, props: { ...HOOK, callback } });
    await expect.poll(() => callback).toHaveBeenCalledOnce();
    expect(hook.navigator.goBack).not.toHaveBeenCalled();
    expect(device.page).toBeUndefined();
  },
);

test.each([
  [
    "a link",
    200,
    { id: "terms", type: { value: "link" }, link: { href: `${SITE}/terms` } },
    "/terms",
  ],
  [
    "a film",
    200,
    { id: "film", type: { value: "video" }, link: { href: `${SITE}/film` } },
    "/help",
  ],
  ["nothing", 500, undefined, "/help"],
])(
  "the configured address waits for the feed, and stands in for %s",
  async (_, status, entry, path) => {
    // Does nothing until the feed is requested; the request then swaps in the function that
    // resolves it, so the test decides when the answer arrives.
    let answer = () => {};
    const getDataSource = () =>
      new Promise((resolve) => {
        answer = () =>
          resolve({ status, data: { entry: [entry] }, error: entry ? undefined : "none" });
      });
    const pages = {
      name: "pages",
      identifier: "pages",
      type: "general",
      module: { getDataSource },
    };
    const { page, isShown } = await open(
      {},
      { data: { source: "pipesv2://pages" }, plugins: [pages] },
    );
    // A poll cannot prove that nothing happens, hence the fixed wait. It also gives the screen
    // time to request the feed: an earlier `answer()` would still be the empty one, and the page
    // would never come.
    await new Promise((resolve) => setTimeout(resolve, 50));
    expect(device.page).toBeUndefined();
    answer();
    await isShown();
    // Only an entry of the type `link` replaces the configured address: the film has a link too,
    // yet `/help` opens, just as after the failed request.
    expect(page().source.uri).toBe(SITE + path);
  },
);

test("Back goes through the pages first, and the phone's orientation is restored after them", async () => {
  const { view, host, isShown, report } = await open({
    screen_orientation: "landscapeLeft",
    run_hook_once: true,
  });
  await isShown();
  // False means that the screen leaves Back to others, as the page has no history yet. After the
  // report it takes Back for itself.
  expect(host.backHandlers.emit()).toBe(false);
  report({ canGoBack: true });
  await expect.poll(() => host.backHandlers.emit()).toBe(true);
  await view.unmount();
  // One event on opening and one on leaving, which turns the phone back to portrait.
  expect(host.sentEvents.map(({ payload }) => payload)).toEqual([
    { orientation: ORIENTATIONS.landscapeLeft },
    { orientation: ORIENTATIONS.portrait },
  ]);
  // The mere showing of a page with `run_hook_once` has set the flag that the hooks' runner asks
  // for.
  expect(webviewScreen.skipHook()).toBe(true);
});

test("leaving a page that allows a tablet all orientations does not turn it", async () => {
  await resizeWindow(768, 1024);
  const { view, host, isShown } = await open({ screen_orientation: "all" });
  await isShown();
  await view.unmount();
  // The expected array must match in length too, so a second event on leaving would fail the test.
  expect(host.sentEvents).toMatchObject([{ payload: { orientation: ORIENTATIONS.all } }]);
});

test("a page that asks twice for the way back is left once, and an advert in it is not heard", async () => {
  const stack: NavigationStackEntry[] = [
    { key: "help", action: "PUSH", route: "/river/help", state: {} },
  ];
  // Going back empties the stack as a real navigator would, so the second request finds the
  // screen's entry gone.
  const goBack = vi.fn(() => void stack.pop());
  const { isShown } = await open({}, { navigator: { key: "help", getStack: () => stack, goBack } });
  const { onMessage } = await isShown();
  // No load has been reported yet, so the site of the configured address decides who is heard: the
  // advert's message is held back, while those from `SITE` get through.
  onMessage?.({ type: "CLOSE_WEBVIEW" }, "https://adverts.example/");
  expect(goBack).not.toHaveBeenCalled();
  onMessage?.({ type: "CLOSE_WEBVIEW" }, SITE);
  onMessage?.({ type: "CLOSE_WEBVIEW" }, SITE);
  expect(goBack).toHaveBeenCalledOnce();
});

test("a page that failed loads again at a touch", async () => {
  const { page, isShown, Stage } = await open();
  await isShown();
  const reload = vi.fn();
  // The mocked view draws nothing, so what the screen would show for a failure is rendered here on
  // its own.
  const view = await render(page().renderFailure?.(reload), { wrapper: Stage });
  await view.getByText("Reload page").click();
  expect(reload).toHaveBeenCalledOnce();
});

test.each([
  [{}, "menu-button"],
  [{ show_share_button: false }, "reload-button"],
  [{ show_reload_button: false }, "share-button"],
])("with %j the bar offers one thing at its end", async (general, button) => {
  const { view } = await open({ hide_webview_nav_bar: false, ...general });
  // Matches by the end of the id, in the order of the document. The floating
  // `webview_close_button` ends in `_button` and is not counted.
  const buttons = () => view.container.querySelectorAll("[data-testid$=-button]");
  expect([...buttons()].map((each) => each.getAttribute("data-testid"))).toEqual([
    "close-button",
    "back-button",
    "forward-button",
    button,
  ]);
});

// Goes through the life of one component: drawn twice without an address, which must be reported
// once, then given one whose load ends twice, which must be reported once as well.
// `componentIndex` comes back in the report as `index`.
test("a component tells once that its page is there, and that it has none to show", async () => {
  const { Stage } = createStage({ os: "ios", isTV: false });
  const reports = { onLoadFinished: vi.fn(), onLoadFailed: vi.fn() };
  const draw = (rules: Values) => (
    <WebviewComponent
      component={{
        id: "w",
        component_type: "webview_component",
        rules,
        styles: { webview_aspect_ratio: "0.5" },
      }}
      componentIndex={3}
      {...reports}
    />
  );
  const view = await render(draw({}), { wrapper: Stage });
  await view.rerender(draw({}));
  expect(reports.onLoadFailed.mock.calls).toEqual([
    [{ index: 3, error: new Error("no url defined for the webview component ") }],
  ]);
  await view.rerender(draw({ url: ADDRESS }));
  device.page?.onLoadEnd?.();
  device.page?.onLoadEnd?.();
  expect(reports.onLoadFinished).toHaveBeenCalledOnce();
  // The height is the window's width times the ratio: 390 * 0.5 = 195.
  expect(view.container.firstElementChild?.clientHeight).toBe(window.innerWidth / 2);
});
