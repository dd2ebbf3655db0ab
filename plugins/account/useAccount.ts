import type { LayoutScreen } from "@sunvale/config/formats";
import { useContentTypes } from "@sunvale/foundation/navigation/hooks";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { localStorage } from "@sunvale/foundation/storage/storage";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import type { UIComponentProps } from "@sunvale/rendering/model";
import { useEffect, useRef, useState } from "react";
import { AuthDataKeys } from "../login/authDataKeys";
import { PLUGIN_ID } from "../login/identity";
import { describeError } from "../plugin-utils/failures";
import { confirmDeletion, showGeneralError } from "./alerts";
import {
  isDebugDummyDataSourceEnabled,
  mimicLoginForDummy1,
  mimicLoginForDummy2,
  mimicLogout,
} from "./dummyLogins";
import { LoginProvider } from "./LoginProvider";
import { screenLogger } from "./loggers";
import type { LoginDataModel } from "./loginModels";
import { screenFromRivers } from "./screenFromRivers";
import type { Texts } from "./texts";

const NO_STYLES = {};
/** Where the app's own sign-in stores its access token. */
const TOKEN = { key: AuthDataKeys.access_token, namespace: PLUGIN_ID };

/** Whether the viewer is signed in, and what the buttons of the account screen do. */
export function useAccount({ component, onLoadFinished }: UIComponentProps, texts: Texts) {
  const { rivers, plugins } = usePickFromState(["rivers", "plugins"]);
  const contentTypes = useContentTypes();
  const navigator = useNavigation();
  const [state, setState] = useState({ isLoading: true, isLoggedIn: false });
  const provider = LoginProvider.getInstance();
  const { styles, localizations, general } = component;
  const completionAction = general?.completion_action;

  function reportError(message: string, error: unknown) {
    screenLogger.error({ message, data: describeError(error) });
    showGeneralError(texts);
  }

  const isShown = useRef(false);
  useEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);

  /** Only the latest preparation may change the screen, and none after the viewer has left or begun to sign out. */
  const preparation = useRef(0);

  async function updatePlugin() {
    preparation.current += 1;
    const own = preparation.current;
    const isLatest = () => own === preparation.current;
    try {
      screenLogger.info({
        message: `updatePlugin: login button 2 is enabled: ${styles?.button_2_login_enabled}.`,
        data: { localizations, styles },
      });
      const debugDummyDataSource = await isDebugDummyDataSourceEnabled();
      await provider.prepareProvider({
        rivers,
        plugins,
        contentTypes,
        styles: styles ?? NO_STYLES,
        debugDummyDataSource,
      });
      const isLoggedIn = await provider.isLoggedIn();
      if (!isLatest()) return;
      setState({ isLoading: false, isLoggedIn });
      onLoadFinished?.();
    } catch (error) {
      if (isLatest()) reportError(`updatePlugin: error ${messageOf(error)}`, error);
    }
  }

  // biome-ignore lint/correctness/useExhaustiveDependencies: coming back from a login changes the action, and nothing else may have changed
  useEffect(() => {
    void updatePlugin();
    return () => {
      preparation.current += 1;
    };
  }, [navigator.previousAction]);

  // A sign-in may succeed after the viewer has left its screen, and may end while the app renews the tokens.
  // biome-ignore lint/correctness/useExhaustiveDependencies: only what is shown decides which change matters
  useEffect(() => {
    if (state.isLoading) return;
    const stop = localStorage.addListener(TOKEN, ({ value }) => {
      if (Boolean(value) === state.isLoggedIn) return;
      stop();
      void updatePlugin();
    });
    return stop;
  }, [state]);

  function onLoginCompleted(result: { success: boolean; error?: unknown; payload?: unknown }) {
    if (result.success) {
      screenLogger.debug({ message: "UserAccount: login success", data: { completionAction } });
      // Otherwise it would lead home where the account is a section of the menu.
      if (completionAction === "go_back") navigator.goBack(false);
      if (completionAction === "go_home") navigator.goHome();
    } else if (result.error) {
      reportError("UserAccount: login error", result.error);
    }
  }

  function openLogin(river: LayoutScreen) {
    const screen = { ...river, presented_by_user_account: true, callback: onLoginCompleted };
    navigator.push(screen);
  }

  async function onLogin(
    label: string,
    model: LoginDataModel | undefined,
    mimicLogin: () => Promise<void>,
  ) {
    try {
      if (await isDebugDummyDataSourceEnabled()) {
        await mimicLogin();
        await updatePlugin();
      } else if (model?.river) {
        screenLogger.debug(`Login ${label} was clicked ${model.title}`);
        openLogin(model.river);
      } else {
        screenLogger.error(
          `Screen for login type: ${model?.title ?? ""} not exist. Check screen of the plugin created in orvo layout`,
        );
      }
    } catch (error) {
      reportError(`onLogin: for ${label} error ${messageOf(error)}`, error);
    }
  }

  /** Reads the state again even after a failure, since the plugin may have removed the login data before it failed. */
  async function leave(operation: "logout" | "deleteAccount") {
    preparation.current += 1;
    setState({ isLoading: true, isLoggedIn: false });
    try {
      await provider[operation]();
      // Does not navigate when the viewer has already left this screen.
      if (completionAction === "go_home" && isShown.current) navigator.goHome();
    } finally {
      if (isShown.current) {
        await updatePlugin();
        setState((latest) => ({ ...latest, isLoading: false }));
      }
    }
  }

  async function onLogout() {
    try {
      if (await isDebugDummyDataSourceEnabled()) {
        await mimicLogout();
        return await updatePlugin();
      }
      const model = provider.getLoggedInDataModel();
      if (!model) throw new Error("Logout failed, no active model with token exist");
      screenLogger.debug(`Logout Button was clicked ${model.title}`);
      if (model.loginProtocol) return await leave("logout");
      const river = screenFromRivers({ rivers, loginDataModel: model }, true);
      if (river) openLogin(river);
    } catch (error) {
      reportError(messageOf(error), error);
    }
  }

  async function onDeleteAccount() {
    try {
      if (!(await confirmDeletion(texts))) return;
      const model = provider.getLoggedInDataModel();
      screenLogger.debug(`Delete Account Button was clicked ${model?.title}`);
      await leave("deleteAccount");
    } catch (error) {
      reportError(`onDeleteAccount: error ${messageOf(error)}`, error);
    }
  }

  return {
    ...state,
    onLogin1: () => onLogin("Button 1", provider.getLoginDataModelButton1(), mimicLoginForDummy1),
    onLogin2: () => onLogin("Button 2", provider.getLoginDataModelButton2(), mimicLoginForDummy2),
    onLogout,
    onDeleteAccount,
  };
}
