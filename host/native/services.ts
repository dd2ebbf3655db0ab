import { Alert, AppState, Linking, Share } from "react-native";
import type {
  AppStateName,
  AppStateService,
  Dialogs,
  LinkService,
  UncaughtErrors,
} from "../contract";
import { bearsScript } from "../links";

/** The toolkit has a few more states; the app counts them as active. */
const toStateName = (state: string | null): AppStateName =>
  state === "background" || state === "inactive" ? state : "active";

export const appState: AppStateService = {
  get current() {
    return toStateName(AppState.currentState);
  },
  subscribe(listener) {
    const subscription = AppState.addEventListener("change", (state) =>
      listener(toStateName(state)),
    );
    return () => subscription.remove();
  },
};

export const links: LinkService = {
  getInitialUrl: () => Linking.getInitialURL(),
  canOpen: async (url) => !bearsScript(url) && Linking.canOpenURL(url),
  async open(url) {
    if (bearsScript(url)) throw new Error("The address would run script");
    await Linking.openURL(url);
  },
};

export const dialogs: Dialogs = {
  alert: (title, message, buttons, options) => Alert.alert(title, message, buttons, options),
  async share({ title, message, url }) {
    const { action } = await Share.share(
      url ? { title, message, url } : { title, message: message ?? "" },
    );
    return action === Share.sharedAction;
  },
};

/** The toolkit holds one handler only. The previous one still has to run, since it ends the app or shows the error. */
export const uncaughtErrors: UncaughtErrors = {
  subscribe(listener) {
    const previous = ErrorUtils.getGlobalHandler();
    ErrorUtils.setGlobalHandler((error, isFatal) => {
      listener(error);
      previous(error, isFatal);
    });
    return () => ErrorUtils.setGlobalHandler(previous);
  },
};
