import type { LayoutScreen } from "@sunvale/config/formats";
import type { Rivers } from "@sunvale/foundation/store/model";
import type { LoginDataModel } from "./loginModels";

interface Search {
  rivers: Rivers;
  loginDataModel: LoginDataModel;
}

/** The screen of a login. For signing out, any screen of the provider that the viewer signed in with will do. */
export function screenFromRivers(
  { rivers, loginDataModel }: Search,
  forLogout = false,
): LayoutScreen | undefined {
  const { keysModel, oauthProvider } = loginDataModel;
  const { screenId, namespace } = keysModel;
  const servesLogin = ({ id, data }: LayoutScreen) =>
    forLogout && oauthProvider ? data?.auth_provider === oauthProvider : id === screenId;
  return Object.values(rivers).find(
    (screen) =>
      screen.plugin_type === "login" &&
      screen.type === namespace &&
      (!screenId || servesLogin(screen)),
  );
}
