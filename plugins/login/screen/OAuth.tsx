import type { LayoutScreen } from "@sunvale/config/formats";
import { isRecord } from "@sunvale/config/values/isRecord";
import type { HookResult } from "@sunvale/foundation/navigation/hookModel";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { usesVideoModal } from "@sunvale/foundation/navigation/routes";
import { asStoredText } from "@sunvale/foundation/storage/storedText";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { getBoolFromConfigValue } from "@sunvale/foundation/values/booleans";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import type { FocusNeighbours } from "@sunvale/rendering/model";
import { LateCloseButton } from "@sunvale/rendering/screens/phoneScreenPort";
import { useEffect, useRef, useState } from "react";
import { resumeOf, withoutResume } from "../../continue-watching/records";
import { describeError } from "../../plugin-utils/failures";
import { isPlayerHook } from "../../plugin-utils/hookPayload";
import { loginFlowNamespaceFallback } from "../authDataKeys";
import { isAuthenticationRequired } from "../entries";
import { log_debug, log_error } from "../logger";
import { OAuthDataModel } from "../oauth/dataModel";
import { EndPointData } from "../oauth/endPointData";
import { isUserLoggedIn, logout, staysSignedIn } from "../protocol";
import {
  getSource,
  getValueWithFallback,
  isForcedOnAll,
  pluginByScreenId,
  ScreenData,
} from "../screenSettings";
import { showAlert } from "../showAlert";
import { LoginLoadingView } from "./LoginLoadingView";
import { SignInScreen } from "./SignInScreen";
import { SignOutScreen } from "./SignOutScreen";
import { getStyles } from "./styles";
import { getLocalizations } from "./texts";

export interface OAuthProps {
  /** Set when the screen is a hook; without it the viewer has opened the screen directly. */
  callback?: (result: HookResult) => void;
  payload?: unknown;
  configuration?: Record<string, unknown> | null;
  hookPlugin?: { screen_id?: string };
  screenData?: { id?: string; rules?: { logout_confirmation?: unknown } };
  screenId?: string;
  focused?: boolean;
  parentFocus?: FocusNeighbours;
}

const NO_CLIENT = "clientId is not defined, plugin will not work properly";

type View = (typeof ScreenData)[keyof typeof ScreenData];

/**
 * Navigates as the layout configures for the end of a sign-in or sign-out; returns false when nothing is configured.
 */
function useCompletion(screen: LayoutScreen | undefined, goBack: () => void) {
  const navigator = useNavigation();
  const { rivers } = usePickFromState("rivers");
  return (kind: "login" | "logout"): boolean => {
    const { general } = screen ?? {};
    const action = general?.[`${kind}_completion_action`];
    const target = pluginByScreenId({ rivers, screenId: general?.[`navigate_to_${kind}_screen`] });
    if (kind === "login") log_debug(`performLoginCompletion: loginAction: ${action}`);
    if (action === "go_back") goBack();
    else if (action === "go_home") navigator.goHome();
    else if (action === "go_to_screen" && target) {
      log_debug(`performLoginCompletion: go to screen replace: ${target.id}`);
      navigator.replace(target);
    } else return false;
    return true;
  };
}

/** As a hook it signs the viewer in before another screen opens. Opened directly, it also signs them out. */
export function OAuth(props: OAuthProps) {
  const { callback, payload, configuration, hookPlugin, screenData } = props;
  const navigator = useNavigation();
  const { rivers, contentTypes } = usePickFromState(["rivers", "contentTypes"]);
  const screenId = props.screenId ?? screenData?.id ?? hookPlugin?.screen_id;
  const screen = pluginByScreenId({ rivers, screenId });
  const isPrehook = callback !== undefined;
  const texts = getLocalizations(screen?.localizations);
  /** A hook that ends without success leads back by itself. Another step would leave the screen below, too. */
  const goBack = () => {
    if (!isPrehook) navigator.goBack();
    else if (navigator.inPlaceOfHome) navigator.goHome();
  };
  const complete = useCompletion(screen, goBack);
  // `isPlayerHook` recognises films only where the player is a screen; phones play them in a modal above all screens.
  const isBeforeFilm =
    isPlayerHook(payload) ||
    (isRecord(payload) && getBoolFromConfigValue(usesVideoModal(payload, rivers, contentTypes)));

  const [view, setView] = useState<View>(ScreenData.LOADING);
  /** Each restart has a data model of its own and, by its key, a new screen. */
  const [{ dataModel, beginning }, setFlow] = useState<{
    dataModel?: OAuthDataModel;
    beginning: number;
  }>({ beginning: 0 });
  const isMounted = useRef(false);

  const report = (success: boolean, error: unknown = null, left = payload) =>
    callback?.({ success, error, payload: left });
  const reportIfShown = () => {
    if (isMounted.current) report(true);
  };
  const show = (next: View) => {
    if (isMounted.current) setView(next);
  };
  const showError = () =>
    showAlert(texts.general_error_title ?? "", texts.general_error_message ?? "");

  async function createDataModel(): Promise<OAuthDataModel> {
    const source = (name: string) => getSource(name, screen, configuration);
    const value = (name: string) => asStoredText(getValueWithFallback(name, screen, configuration));
    const clientId = value("clientId");
    if (!clientId) {
      log_error(`initiateFlow: ${NO_CLIENT}`);
      throw new Error(NO_CLIENT);
    }
    const endPointData = new EndPointData(
      source("deviceEndPoint"),
      source("tokenEndPoint"),
      source("refreshEndPoint"),
      source("logoutEndPoint"),
      source("deleteAccountEndPoint"),
      clientId,
      value("scopes"),
    );
    const namespace = loginFlowNamespaceFallback;
    return OAuthDataModel.dataModelWithData({ endPointData, namespace, payload, river: screen });
  }

  const isNeedless = () =>
    isBeforeFilm && !isForcedOnAll(screen, configuration) && !isAuthenticationRequired({ payload });

  async function setupEnvironment(model: OAuthDataModel): Promise<void> {
    if (isNeedless()) {
      log_debug("setupEnvironment: Hook finished, no authentefication required, skipping");
      reportIfShown();
    } else if (!(await isUserLoggedIn(model))) {
      log_debug("setupEnvironment: Presenting login screen, user is not logged in");
      show(ScreenData.LOG_IN);
    } else if (getBoolFromConfigValue(screenData?.rules?.logout_confirmation)) {
      show(ScreenData.LOG_OUT);
    } else if (isPrehook) {
      const isSignedIn = await staysSignedIn(model);
      log_debug(`setupEnvironment: Hook finished, refresh Token completed: ${isSignedIn}`, {
        isSignedIn,
      });
      if (isSignedIn) reportIfShown();
      else show(ScreenData.LOG_IN);
    } else await handleSignOut(model);
  }

  async function initiateFlow(): Promise<void> {
    try {
      const model = await createDataModel();
      if (!isMounted.current) return;
      setFlow((last) => ({ dataModel: model, beginning: last.beginning + 1 }));
      setView(ScreenData.LOADING);
      await setupEnvironment(model);
    } catch (error) {
      const details = { error: describeError(error) };
      log_error(`setupEnvironment: Error, ${messageOf(error)}`, details);
      // No error is shown on another screen when the viewer has left this one.
      const isAwaited = isMounted.current;
      report(false, error);
      if (isAwaited) showError();
    }
  }

  const isSigningOut = useRef(false);

  async function handleSignOut(model: OAuthDataModel | undefined): Promise<void> {
    if (isSigningOut.current) return;
    isSigningOut.current = true;
    try {
      await logout(model);
      log_debug("handleSignOut: Sign out complete");
      // Does not navigate when the viewer has already left this screen.
      if (isMounted.current && !complete("logout")) setView(ScreenData.LOG_IN);
    } catch (error) {
      log_debug("handleSignOut: error", { error: describeError(error) });
      if (isMounted.current) navigator.goBack();
      showError();
    } finally {
      isSigningOut.current = false;
    }
  }

  function performLoginCompletion(): void {
    if (complete("login")) return void report(false);
    if (!isPrehook) navigator.goBack();
    // The entry was loaded before, so its position in the film may be another viewer's. A link's position has no date.
    const isDated = isRecord(payload) && Boolean(resumeOf(payload).resumeLastUpdate);
    report(true, null, isDated && !dataModel?.isOfLastViewer ? withoutResume(payload) : payload);
  }

  // Opened directly the screen may sign out at once, which must not happen twice when React repeats the effect.
  const hasBegun = useRef(false);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the flow starts once, and restarts only through `initiateFlow`
  useEffect(() => {
    isMounted.current = true;
    if (!hasBegun.current) void initiateFlow();
    hasBegun.current = true;
    return () => {
      isMounted.current = false;
    };
  }, []);

  const common = {
    isPrehook,
    screenStyles: getStyles(screen?.styles),
    screenLocalizations: texts,
  };
  if (view === ScreenData.LOG_OUT) {
    return (
      <SignOutScreen
        {...common}
        focused={props.focused}
        onCancel={() => navigator.goBack()}
        onLogout={() => void handleSignOut(dataModel)}
        parentFocus={props.parentFocus}
      />
    );
  }
  const leaveHook = () => {
    goBack();
    report(false);
  };
  if (view !== ScreenData.LOG_IN || !dataModel) {
    return (
      <>
        <LoginLoadingView />
        {isPrehook && !navigator.inPlaceOfHome && <LateCloseButton onPress={leaveHook} />}
      </>
    );
  }
  return (
    <SignInScreen
      {...common}
      configuration={configuration}
      dataModel={dataModel}
      disable_orvo_studio_headers={screen?.general?.disable_orvo_studio_headers}
      initiateFlow={() => void initiateFlow()}
      key={beginning}
      onMaybeLater={() => report(!isBeforeFilm)}
      onMenuButtonClicked={leaveHook}
      onSignedIn={performLoginCompletion}
      screenId={screenId}
    />
  );
}
