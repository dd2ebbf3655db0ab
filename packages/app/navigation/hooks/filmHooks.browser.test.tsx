import { configurationFiles } from "@sunvale/config/service/service";
import { ownAddress } from "@sunvale/demo/faults";
import { OrvoHookModalContext } from "@sunvale/foundation/contexts/hookModalContext";
import type { Navigator } from "@sunvale/foundation/navigation/model";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { exportPlugin } from "@sunvale/foundation/plugins/pluginTypes";
import { setAppLaunched, setAppReady } from "@sunvale/foundation/store/appState";
import type { PlayerControllerProps } from "@sunvale/plugins/player/core/model";
import { advertising } from "@sunvale/plugins/player/hooks/advertising/plugin";
import { videoPreload } from "@sunvale/plugins/player/hooks/video-preload/plugin";
import { loadFilm } from "@sunvale/plugins/player/loadFilm";
import { PlayableScreen } from "@sunvale/plugins/player/PlayableScreen";
import { registerPlayable } from "@sunvale/rendering/screens/playablePort";
import { createStage } from "@sunvale/rendering/screens/testing/stage";
import { beforeAll, expect, inject, test, vi } from "vitest";
import { render } from "vitest-browser-react";
import { loadMobileParts } from "../../creation/mobileParts";
import { RouteManager } from "../../creation/RouteManager";
import { Layout } from "../../layout/Layout";
import { HookModal } from "../../modals/HookModal";
import { NavigationProvider } from "../NavigationProvider";

// A busy machine needs long to load so much code.
beforeAll(() => Promise.all([loadMobileParts(), loadFilm()]));

const service = ownAddress(inject("demoService"), "film-hooks");
const { layout } = configurationFiles(service);

test.each([
  ["on a television", true, { use_video_modal: "false" }, ["sign-in", "preload"]],
  ["above a phone's screens", false, { use_video_modal: true }, ["sign-in", "preload"]],
  ["by a hook listed twice", false, { use_video_modal: true }, ["sign-in", "preload", "preload"]],
])(
  "a film is fetched with a fresh token, signed and given its adverts: %s",
  async (_, isTV, styles, hooks) => {
    await fetch(`${service}/service/faults`, {
      method: "POST",
      body: JSON.stringify({
        path: "/catalogue/entries/",
        answer: "refused",
        times: 1,
        origin: service,
      }),
    });
    const refresh = vi.fn(async () => {});
    const signIn = {
      runInBackground: (payload: unknown, callback: (result: object) => void) =>
        callback({ success: true, payload }),
      getLoginProtocol: async () => ({ refresh }),
    };
    const play = vi.fn((_: PlayerControllerProps) => null);
    const preloads = layout.screens?.filter(({ type }) => type === "kf_video_preload") ?? [];
    const { Stage, store } = createStage({
      isTV,
      layout: {
        screens: [
          { id: "home", type: "general_content", home: true },
          { id: "sign-in", type: "sign-in" },
          {
            id: "preload",
            type: "kf_video_preload",
            data: Object.assign({}, ...preloads.map(({ data }) => data)),
          },
          {
            id: "player",
            type: "simple",
            styles,
            hooks: { preload_plugins: hooks.map((screen_id) => ({ screen_id })) },
          },
        ],
        content_types: { video: { screen_id: "player" } },
      },
      plugins: [
        exportPlugin("simple", play, "player", "simple"),
        exportPlugin("signIn", signIn, "login", "sign-in"),
        exportPlugin("preload", videoPreload, "general", "kf_video_preload"),
        {
          ...exportPlugin("ads", advertising, "advertisement", "ads"),
          configuration: { tag_vmap_url: "//ads" },
        },
      ],
    });
    registerPlayable(PlayableScreen);
    store.dispatch(setAppReady());
    store.dispatch(setAppLaunched());

    let navigator: Navigator | undefined;
    const Screen = () => {
      navigator = useNavigation();
      return <RouteManager />;
    };
    const App = OrvoHookModalContext.withProvider(() => (
      <Stage>
        <NavigationProvider>
          <Layout>
            <Screen />
          </Layout>
          <HookModal />
        </NavigationProvider>
      </Stage>
    ));
    await render(<App />);
    await expect.poll(() => navigator?.currentRoute).toBe("/river/home");

    navigator?.push({ id: "morning-shift", type: { value: "video" } });
    await expect.poll(() => play).toHaveBeenCalled();
    expect(play.mock.lastCall?.[0].entry).toMatchObject({
      title: "Morning Shift",
      content: { src: expect.stringContaining("signature=") },
      extensions: { video_ads: "//ads" },
    });
    expect(refresh).toHaveBeenCalledOnce();
  },
);
