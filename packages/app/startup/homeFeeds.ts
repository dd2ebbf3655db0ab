import { getDatasourceUrl, loadDatasources } from "@sunvale/foundation/pipes/riverFeeds";
import { appStore, type StoreDispatch } from "@sunvale/foundation/store/appStore";
import { homeRiverSelector } from "../navigation/selectors";

/** As many components as the viewer sees at first. */
const FIRST = 3;

/** Has home's first feeds come while the screen is being drawn; done when the requests are on their way. */
export async function requestHomeFeeds(dispatch: StoreDispatch): Promise<void> {
  const home = homeRiverSelector({ rivers: appStore.get("rivers") });
  const urlOf = getDatasourceUrl({
    navigator: { screenData: {} },
    entryContext: null,
    searchContext: "",
    screenContext: null,
  });
  const urls = (home?.ui_components ?? [])
    .slice(0, FIRST)
    .filter(({ data }) => !data?.mapping)
    .flatMap((component) => urlOf(component) ?? []);
  loadDatasources([urls], home?.id, dispatch);
  await new Promise((resolve) => setTimeout(resolve));
}
