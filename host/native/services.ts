import { Alert, AppState, DeviceEventEmitter, Linking, Share } from "react-native";
import type {
  AppStateName,
  AppStateService,
  ConnectionReport,
  DeviceEvents,
  Dialogs,
  LinkService,
  NetworkService,
} from "../contract";
import { bearsScript } from "../links";
import { findModule } from "./modules";

/** The toolkit knows a few states more, between these. */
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

export const events: DeviceEvents = {
  subscribe(name, listener) {
    const subscription = DeviceEventEmitter.addListener(name, listener);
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

const ONLINE: ConnectionReport = {
  type: "unknown",
  isConnected: true,
  isInternetReachable: true,
  details: {},
};

export const network: NetworkService = {
  subscribe(listener) {
    const module = findModule("NetworkModule");
    if (!module) {
      listener(ONLINE);
      return () => {};
    }
    let isHeard = true;
    module.getConnection()?.then(
      (report) => isHeard && listener(report),
      () => isHeard && listener(ONLINE),
    );
    const subscription = DeviceEventEmitter.addListener("connectionChange", listener);
    return () => {
      isHeard = false;
      subscription.remove();
    };
  },
};

export const dialogs: Dialogs = {
  alert: (title, message, buttons) => Alert.alert(title, message, buttons),
  async share({ title, message, url }) {
    const { action } = await Share.share(
      url ? { title, message, url } : { title, message: message ?? "" },
    );
    return action === Share.sharedAction;
  },
};
