import type { Navigator } from "@sunvale/foundation/navigation/model";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { setAppLaunched, setAppReady } from "@sunvale/foundation/store/appState";
import { FocusableList } from "@sunvale/rendering/focus/FocusableList";
import { handleActionSchemeUrl } from "@sunvale/rendering/links/schemeHandlers";
import { createStage, focusedId, press } from "@sunvale/rendering/screens/testing/stage";
import { View } from "react-native";
import { expect, test } from "vitest";
import { render } from "vitest-browser-react";
import { Layout } from "../../layout/Layout";
import { NavigationProvider } from "../../navigation/NavigationProvider";
import { URLSchemeListener } from "./URLSchemeListener";
import { withURLSchemeContextProvider } from "./urlSchemeContext";

const HOME = "/river/home";
const screen = (id: string, home = false) => ({ id, type: "general_content", home });

test.each(["android", "samsung_tv"])(
  "Back from what an entry's link opens leads to the entry on %s",
  async (os) => {
    const { Stage, store } = createStage({
      os,
      layout: {
        screens: [screen("home", true), screen("series")],
        content_types: { series: { screen_id: "series" } },
      },
    });
    store.dispatch(setAppReady());
    store.dispatch(setAppLaunched());
    let navigator: Navigator | undefined;
    const Screen = () => {
      navigator = useNavigation();
      const { currentRoute } = navigator;
      return (
        <FocusableList
          data={["a", "b", "c"].map((id) => ({ id: `${currentRoute}/${id}` }))}
          focused
          getItemId={({ id }) => id}
          horizontal
          id={currentRoute}
          key={currentRoute}
          keyExtractor={({ id }) => id}
          renderItem={() => <View style={{ width: 100, height: 100 }} />}
        />
      );
    };
    const App = withURLSchemeContextProvider(() => (
      <NavigationProvider>
        <URLSchemeListener>
          <Layout>
            <Screen />
          </Layout>
        </URLSchemeListener>
      </NavigationProvider>
    ));
    await render(<App />, { wrapper: Stage });
    await expect.poll(focusedId).toBe(`${HOME}/a`);
    await press("right");
    await expect.poll(focusedId).toBe(`${HOME}/b`);

    handleActionSchemeUrl({ url: "sunvale://open?type=series&id=7" });
    await expect.poll(() => navigator?.currentRoute).not.toBe(HOME);
    await expect.poll(focusedId).toBe(`${navigator?.currentRoute}/a`);
    navigator?.goBack();
    await expect.poll(focusedId).toBe(`${HOME}/b`);

    // Home opens again when a link leads nowhere.
    for (let round = 0; round < 2; round++) {
      const key = navigator?.key;
      handleActionSchemeUrl({ url: "sunvale://open?type=unknown&id=7" });
      await expect.poll(() => navigator?.key).not.toBe(key);
      await expect.poll(focusedId).toBe(`${HOME}/b`);
    }
  },
);
