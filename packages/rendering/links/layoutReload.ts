import type { LayoutScreen } from "@sunvale/config/formats";
import { httpClient } from "@sunvale/foundation/http/httpClient";
import {
  getCellStylesUrl,
  getLayoutUrl,
  readIdentity,
  readSessionItems,
  type SessionItems,
} from "@sunvale/foundation/layouts/layoutFiles";
import { layoutFrom } from "@sunvale/foundation/layouts/layoutForm";
import { deepLinkingLogger as logger } from "@sunvale/foundation/logging/loggers";
import { MASK } from "@sunvale/foundation/logging/secrets";
import { dropAllPipesData } from "@sunvale/foundation/pipes/loadPipesData";
import { sessionStorage } from "@sunvale/foundation/storage/storage";
import { setLayoutVersion } from "@sunvale/foundation/store/appData";
import { setAppNotReady } from "@sunvale/foundation/store/appState";
import { appStore, type StoreDispatch } from "@sunvale/foundation/store/appStore";
import { batch } from "@sunvale/foundation/store/batch";
import { loadAppContextData } from "@sunvale/foundation/store/configuration";
import { cellStylesFrom } from "@sunvale/foundation/store/fileForms";
import { findHomeRiver } from "@sunvale/foundation/store/rivers";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import type { LinkQuery } from "./linkUrls";

async function fetchAs<Part>(url: string, read: (file: unknown) => Part | undefined) {
  const { data } = await httpClient.get(url);
  const part = read(data);
  if (!part) throw new Error("The address holds something else than the layout's file");
  return part;
}

async function replaceLayout(layoutId: string, session: SessionItems, dispatch: StoreDispatch) {
  const address = { ...readIdentity(session), riversConfigurationId: layoutId };
  dispatch(setAppNotReady());
  const layout = await fetchAs(getLayoutUrl(address), layoutFrom);
  const cellStyles = await fetchAs(getCellStylesUrl(address), cellStylesFrom);
  batch(() => {
    loadAppContextData(dispatch, {
      cellStyles,
      rivers: layout,
      contentTypes: layout.content_types,
    });
    dispatch(setLayoutVersion(layout));
    dispatch(dropAllPipesData());
  });
  await sessionStorage.setItem("rivers_configuration_id", layoutId);
  return findHomeRiver(appStore.get("rivers"));
}

const IDENTIFIERS = [
  "accountsAccountId",
  "accountsAccountID",
  "bundleIdentifier",
  "version_name",
  "app_family_id",
  "store",
];

/** The session also holds tokens, so only the values that identify the layout's files are shown. */
const describeSession = (items: SessionItems): SessionItems =>
  Object.fromEntries(
    Object.entries(items).map(([key, value]) => [key, IDENTIFIERS.includes(key) ? value : MASK]),
  );

/** Replaces the running layout by another one; returns its home screen, or undefined if that failed. */
export async function reloadLayout(
  layoutId: string,
  { url, query }: { url: string; query: LinkQuery },
  dispatch: StoreDispatch,
): Promise<LayoutScreen | undefined> {
  let session: SessionItems = {};
  try {
    session = await readSessionItems();
    return await replaceLayout(layoutId, session, dispatch);
  } catch (error) {
    logger.error({
      message: `Cannot handle present url ${url}`,
      data: { query, error: messageOf(error), sessionData: describeSession(session) },
    });
    return undefined;
  }
}
