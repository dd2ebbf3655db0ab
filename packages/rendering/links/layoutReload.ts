import type { AppLayout, CellStyles, LayoutScreen } from "@sunvale/config/formats";
import {
  getCellStylesUrl,
  getLayoutUrl,
  readIdentity,
  type SessionItems,
} from "@sunvale/foundation/layouts/layoutFiles";
import { httpClient } from "@sunvale/foundation/pipes/httpClient";
import { moduleMember } from "@sunvale/foundation/plugins/operations";
import { sessionStorage } from "@sunvale/foundation/storage/storage";
import { setAppNotReady } from "@sunvale/foundation/store/appState";
import { appStore, type StoreDispatch } from "@sunvale/foundation/store/appStore";
import { loadAppContextData } from "@sunvale/foundation/store/configuration";

const isLayout = (value: unknown): value is AppLayout =>
  Array.isArray(moduleMember(value, "screens"));
const isCellStyles = (value: unknown): value is CellStyles =>
  typeof value === "object" && value !== null && !Array.isArray(value);

async function fetchAs<Part>(url: string, isPart: (value: unknown) => value is Part) {
  const { data } = await httpClient.get(url);
  if (!isPart(data)) throw new Error("The address holds something else than the layout's file");
  return data;
}

/** Puts another layout in place of the running one; gives its home screen. */
export async function reloadLayout(
  layoutId: string,
  session: SessionItems,
  dispatch: StoreDispatch,
): Promise<LayoutScreen | undefined> {
  const address = { ...readIdentity(session), riversConfigurationId: layoutId };
  dispatch(setAppNotReady());
  const layout = await fetchAs(getLayoutUrl(address), isLayout);
  const cellStyles = await fetchAs(getCellStylesUrl(address), isCellStyles);
  // Screens of the former layout may be gone, so its content types go with it.
  const contentTypes = layout.content_types;
  loadAppContextData(dispatch, { cellStyles, rivers: layout, contentTypes });
  await sessionStorage.setItem("rivers_configuration_id", layoutId);
  return Object.values(appStore.get("rivers")).find(({ home }) => home === true);
}
