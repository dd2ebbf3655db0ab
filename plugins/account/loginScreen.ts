import type { ContentTypeMap, LayoutScreen } from "@sunvale/config/formats";
import { ownMember } from "@sunvale/config/values/ownMember";
import type { Rivers } from "@sunvale/foundation/store/model";
import { isEmpty } from "@sunvale/foundation/values/isEmpty";
import { getDefaultResolver } from "./contextResolvers";
import { log_debug, log_error, log_warning } from "./loggers";

const NAME = "resolveRiverForScreenTypeResolver";
const noPrameterPassedLog = "invocation failed, parameter(s) was not passed:";

interface LoginScreenSearch {
  rivers: Rivers;
  contentTypes: ContentTypeMap;
  /** A reference to a context key that names the content type, as in "{{ctx/login.type}}". */
  contextScreenType: string | undefined;
  /** The content type that is used when the first one has no screen. */
  fallbackScreenType: string | undefined;
}

/** The login screen that a content type leads to. */
export async function resolveRiverForScreenTypeResolver({
  rivers,
  contentTypes,
  contextScreenType,
  fallbackScreenType,
}: LoginScreenSearch): Promise<LayoutScreen | null> {
  const data = { contextScreenType, fallbackScreenType };
  const fail = (reason: string) => {
    log_error(`${NAME}: ${reason}`, data);
    return null;
  };
  if (isEmpty(rivers)) return fail(`${noPrameterPassedLog} river`);
  if (isEmpty(contentTypes)) return fail(`${noPrameterPassedLog} contentTypes`);
  if (!contextScreenType) {
    return fail(`${noPrameterPassedLog} contextScreenType, check plugin styles configuraiton`);
  }
  const findScreen = (screenType: string) =>
    riverByScreenId({
      rivers,
      screenId: getScreenIdFromContentTypes({ contentTypes, screenType }),
    });

  const resolved = await getDefaultResolver().resolveStringValue(contextScreenType);
  const type = resolved?.toLowerCase();
  let screen = type ? findScreen(type) : null;
  if (type) log_debug(`${NAME}: login screen type resolved to ${type}`, data);
  if (!screen && fallbackScreenType) {
    log_warning(
      `${NAME}: Can not create a river from type: ${contextScreenType} -> ${type}, trying fallback type: ${fallbackScreenType}`,
      data,
    );
    screen = findScreen(fallbackScreenType);
  }
  return screen ?? fail("Can not create a river, check plugin styles");
}

export const getScreenIdFromContentTypes = ({
  contentTypes,
  screenType,
}: {
  contentTypes: Partial<ContentTypeMap>;
  screenType: string;
}): string | null => ownMember(contentTypes, screenType)?.screen_id ?? null;

export const riverByScreenId = ({
  rivers,
  screenId,
}: {
  rivers: Rivers;
  screenId: string | null | undefined;
}): LayoutScreen | null => ownMember(rivers, screenId) ?? null;
