import { isPluginFeed } from "@sunvale/foundation/pipes/clients";
import { getDatasourceUrl, loadDatasources } from "@sunvale/foundation/pipes/riverFeeds";
import { appStore, type StoreDispatch } from "@sunvale/foundation/store/appStore";
import { getStartUpHooks, planHooks } from "../navigation/hooks/plannedHooks";
import { homeRiverSelector } from "../navigation/selectors";

/** As many components as the viewer sees at first. */
const FIRST = 3;

/**
 * Has home's first feeds come while the screen is being drawn; done when the requests are on their way. Hooks
 * that run before home may decide what its feeds are asked for with, such as the viewer's token.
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
    // Plugins answer at once, and may still be reading the lists that they answer with.
    .filter((url) => !isPluginFeed(url));
  loadDatasources([urls], home?.id, dispatch);
  await new Promise<void>((resolve) => setTimeout(resolve, 0));
}
