/*
 * Tells components which screen they belong to and which screen an entry would open. The first
 * answer comes from the navigation data, chosen by the modal and nested flags of the contexts. The
 * second comes from the store's rivers, through the content type mapping or, for an entry without
 * a mapped id, a predicate for its type.
 */
import type { ContentTypeMap, LayoutScreen } from "@sunvale/config/formats";
import { ownMember } from "@sunvale/config/values/ownMember";
import { useModalNavigationContext, useNestedNavigationContext } from "../contexts/navigationFlags";
import type { Rivers } from "../store/model";
import { usePickFromState } from "../store/storeHooks";
import { entryType } from "./itemTypes";
import type { NavigationItem, ScreenState, TargetScreen } from "./model";
import { useNavigation } from "./navigationContext";
import { getScreenIdForContentType } from "./routes";

/** The screen and the entry to which the component belongs: in the modal, in a tab or on the stack. */
export function useScreenContext(): ScreenState | null {
  const { data, modalData } = useNavigation();
  const isModal = useModalNavigationContext();
  const isNested = useNestedNavigationContext();
  if (isModal && modalData) return modalData;
  // A modal component without modal data also ends up here. Without the state of a tab, the
  // stack's state is used.
  return (isNested && data?.nested) || data;
}

export function useCurrentScreenData(screenId: string): LayoutScreen | undefined;
export function useCurrentScreenData(screenId?: string): TargetScreen | undefined;
export function useCurrentScreenData(screenId?: string) {
  const { rivers } = usePickFromState("rivers");
  const context = useScreenContext();
  // A given id is looked up in the rivers alone; the context's screen serves only a missing or
  // empty id.
  return screenId ? ownMember(rivers, screenId) : context?.screen;
}

const SCREENS_WITHOUT_MAPPING: Record<string, (screen: LayoutScreen) => boolean> = {
  video: ({ plugin_type }) => plugin_type === "player",
  link: ({ type }) => type === "webview_screen_kf",
};

/** The screen of the layout that an entry opens. */
export function getTargetScreenData(
  entry: NavigationItem | null | undefined,
  rivers: Rivers,
  contentTypes: ContentTypeMap | null,
): LayoutScreen | undefined {
  if (!entry) return undefined;
  const screenId = getScreenIdForContentType(entry, contentTypes);
  // A mapped id decides alone: the predicates below are not tried, even if no river has that id.
  if (screenId) return ownMember(rivers, screenId);
  const isTarget = ownMember(SCREENS_WITHOUT_MAPPING, entryType(entry));
  // An unmapped entry of type "video", for example, gets the first river whose plugin_type is
  // "player".
  return isTarget && Object.values(rivers).find(isTarget);
}

export function useTargetScreenData(
  entry: NavigationItem | null | undefined,
): LayoutScreen | undefined {
  const { rivers, contentTypes } = usePickFromState(["rivers", "contentTypes"]);
  return getTargetScreenData(entry, rivers, contentTypes);
}
