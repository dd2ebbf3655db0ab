import { wait } from "@sunvale/foundation/events/timeLimit";
import { isPluginFeed } from "@sunvale/foundation/pipes/clients";
import { getDatasourceUrl, loadDatasources } from "@sunvale/foundation/pipes/riverFeeds";
import { appStore, type StoreDispatch } from "@sunvale/foundation/store/appStore";
import { getStartUpHooks, planHooks } from "../navigation/hooks/plannedHooks";
import { homeRiverSelector } from "../navigation/selectors";

/** The number of components that the viewer sees at first. */
const FIRST = 3;

/**
 * Requests home's first feeds while the screen is being drawn; resolves once the requests are sent. If hooks run
 * before home it requests nothing, since they may change what the feeds depend on, such as the viewer's token.
 */
export async function requestHomeFeeds(dispatch: StoreDispatch): Promise<void> {
  const { rivers, plugins, pluginConfigurations } = appStore.get([
    "rivers",
    "plugins",
    "pluginConfigurations",
  ]);
  const home = homeRiverSelector({ rivers });
  const startUpHooks = getStartUpHooks(pluginConfigurations, plugins, rivers);
  const { hooks } = planHooks({ targetScreen: home, rivers, plugins, startUpHooks });
  if (hooks.length > 0) return;
  const urlOf = getDatasourceUrl({
    navigator: { screenData: {} },
    entryContext: null,
    searchContext: "",
    screenContext: null,
  });
  const urls = (home?.ui_components ?? [])
    .slice(0, FIRST)
    .filter(({ data }) => !data?.mapping)
    .flatMap((component) => urlOf(component) ?? [])
    // Feeds of plugins take no time to load, and the plugins may still be reading their stored lists.
    .filter((url) => !isPluginFeed(url));
  loadDatasources([urls], home?.id, dispatch);
  await wait(0);
}
