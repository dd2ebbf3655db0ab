import type { ConfigurationValues, ContentTypeMap, LayoutScreen } from "@sunvale/config/formats";
import { isRecord } from "@sunvale/config/values/isRecord";
import type { PluginList, PluginRecord } from "@sunvale/foundation/plugins/model";
import { moduleOperation } from "@sunvale/foundation/plugins/operations";
import type { Rivers } from "@sunvale/foundation/store/model";
import type { LoginProtocol } from "../login/model";
import { DUMMY_KEY_SETS } from "./dummyLogins";
import { screenLogger } from "./loggers";
import {
  getMappedGeneralPropsForButtonType,
  type LoginButton,
  LoginButtonsType,
  type MappedButtonProps,
} from "./loginButtons";
import {
  chooseKeySet,
  getLoginModelTypeByPluginId,
  type LoginKeysModel,
  LoginModelType,
} from "./loginKeys";
import { resolveRiverForScreenTypeResolver, riverByScreenId } from "./loginScreen";
import { readStoredLogin, type StoredLogin } from "./storedLogin";

export type OfferedLoginProtocol = Partial<LoginProtocol>;

/** The plugin and the screen that sign the viewer in. */
interface LoginService {
  plugin: PluginRecord;
  river: LayoutScreen;
  loginProtocol: OfferedLoginProtocol | null;
}

export interface LoginDataModel extends StoredLogin, Partial<LoginService> {
  title: string;
  keysModel: LoginKeysModel;
}

/** Keyed by the id of the login's screen, in the order of the buttons. */
export type LoginDataModels = Map<string, LoginDataModel>;

interface Layout {
  rivers: Rivers;
  plugins: PluginList;
  contentTypes: ContentTypeMap;
}

export interface LoginSources extends Layout {
  /** The account component's styles, which name its logins. */
  styles: ConfigurationValues;
  debugDummyDataSource: boolean;
}

export async function getLoginData({ styles, ...sources }: LoginSources): Promise<LoginDataModels> {
  const models: LoginDataModels = new Map();
  for (const buttonType of Object.values(LoginButtonsType)) {
    const mappedStyles = getMappedGeneralPropsForButtonType({ buttonType, props: styles });
    const model = await loginModelButton({ ...sources, mappedStyles, buttonType });
    if (model?.keysModel.screenId) models.set(model.keysModel.screenId, model);
  }
  return models;
}

export async function loginModelButton({
  mappedStyles,
  buttonType,
  debugDummyDataSource,
  ...layout
}: Omit<LoginSources, "styles"> & {
  mappedStyles: MappedButtonProps;
  buttonType: LoginButton;
}): Promise<LoginDataModel | null> {
  const resolved = await resolveTypeMappingResolverTypeIfNeeded({ ...layout, mappedStyles });
  if (!resolved) {
    screenLogger.error(`loginModelButton: Can not resolve screen for button: ${buttonType}`);
    return null;
  }
  const chosen = chooseKeySet(resolved, buttonType);
  const dummy = DUMMY_KEY_SETS[buttonType];
  // A viewer's name is only shown for a login with a screen of the layout.
  const keysModel = debugDummyDataSource
    ? { ...dummy, screenId: resolved.customScreenId ?? dummy.screenId }
    : chosen;
  if (!keysModel) return null;
  const model = await loginModel(keysModel, layout.rivers, layout.plugins);
  const message = `Get model for login button ${buttonType} - ${model?.title}`;
  screenLogger.debug({ message, data: { keysModel } });
  return model;
}

export async function loginModel(
  keysModel: LoginKeysModel,
  rivers: Rivers,
  plugins: PluginList,
): Promise<LoginDataModel | null> {
  if (!keysModel.screenId) return null;
  const service = await getDataModel(keysModel.screenId, rivers, plugins);
  // Read last: the plugin answers only once it has stored the whole of a new sign-in.
  const stored = await readStoredLogin(keysModel);
  return { title: keysModel.title, keysModel, ...stored, ...service };
}

export async function getDataModel(
  screenId: string,
  rivers: Rivers,
  plugins: PluginList,
): Promise<LoginService | null> {
  const river = riverByScreenId({ rivers, screenId });
  const plugin = river && pluginByRiver(river, plugins);
  return plugin && { plugin, river, loginProtocol: await getProtocol(plugin, river) };
}

export const pluginByRiver = (river: LayoutScreen, plugins: PluginList): PluginRecord | null =>
  plugins.find(({ identifier }) => identifier === river.type) ?? null;

export async function getProtocol(
  plugin: PluginRecord,
  river: LayoutScreen,
): Promise<OfferedLoginProtocol | null> {
  const getLoginProtocol = moduleOperation(plugin.module, "getLoginProtocol");
  const protocol = await getLoginProtocol?.({ river, auth_provider: river.data?.auth_provider });
  return isProtocol(protocol) ? protocol : null;
}

const isProtocol = (value: unknown): value is OfferedLoginProtocol => isRecord(value);

/** A button may name a content type in place of a login; the screen of that type decides which login it is. */
export async function resolveTypeMappingResolverTypeIfNeeded({
  mappedStyles,
  rivers,
  contentTypes,
}: Pick<Layout, "rivers" | "contentTypes"> & {
  mappedStyles: MappedButtonProps;
}): Promise<MappedButtonProps | null> {
  if (mappedStyles.loginType !== LoginModelType.TypeMappingResolver) return mappedStyles;
  const name = `resolveTypeMappingResolverTypeIfNeeded: Button type: ${mappedStyles.loginType}`;
  screenLogger.debug(`${name}, prepare to resolve custom screen`);
  const river = await resolveRiverForScreenTypeResolver({
    rivers,
    contentTypes,
    contextScreenType: mappedStyles.loginScreenTypeResolver,
    fallbackScreenType: mappedStyles.loginScreenTypeResolverFallback,
  });
  if (!river) return null;
  const loginType = getLoginModelTypeByPluginId(river.type);
  if (!loginType) {
    screenLogger.error(`${name}, Can not resolve custom screen`);
    return null;
  }
  screenLogger.debug(
    `${name}, custom screen resolved with screenId: ${river.id} and loginType: ${loginType}`,
  );
  return { ...mappedStyles, customScreenId: river.id, loginType };
}
