import { localStorage, sessionStorage } from "@sunvale/foundation/storage/storage";
import { isEmpty } from "@sunvale/foundation/values/isEmpty";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { createLogger } from "./logger";

export const { log_verbose, log_debug, log_info, log_warning, log_error } = createLogger({
  subsystem: "HookPresentPolicy/PresentOneTime",
});

const KEY = "present_hook_one_time_finished_version_name";
const NAME = "PresentHookPluginOneTime:";

const readVersion = () => sessionStorage.getItem("version_name");

export function getLatestWatchedVersionNumberFromStorage(key: string, namespace: string) {
  log_verbose(
    `${NAME} get presented version name from local storage for namespace: ${namespace}, key: ${key}`,
  );
  return localStorage.getItem(key, namespace);
}

export async function saveLatestWatchedVersionNumberToStorage(key: string, namespace: string) {
  const version = await readVersion();
  log_verbose(
    `${NAME} Save presented version name to local storage: ${version} for namespace: ${namespace}, key: ${key}`,
  );
  return localStorage.setItem(key, version, namespace);
}

export function removeLatestWatchedVersionNumberFromStorage(key: string, namespace: string) {
  log_verbose(
    `${NAME} remove presented version name to local storage for namespace: ${namespace}, key: ${key}`,
  );
  return localStorage.removeItem(key, namespace);
}

/** A hook's screen may be configured to show once for each version of the app. */
export function PresentHookPluginOneTime(
  namespace: string,
  screenId: string | undefined,
  general: unknown,
) {
  const key = `${KEY}_${screenId}`;
  const isEnabled = memberOf(general, "show_hook_once") || false;

  return {
    isEnabled: () => isEnabled,

    async shouldPresentScreen(): Promise<boolean> {
      if (!isEnabled) {
        log_info(
          `${NAME} Hook plugin will be presented: true, presentOneTimeEnabled logic is false`,
        );
        return true;
      }
      const presentOneTimeVersionName = await getLatestWatchedVersionNumberFromStorage(
        key,
        namespace,
      );
      const applicationVersionName = await readVersion();
      const versions = { presentOneTimeVersionName, applicationVersionName };

      if (isEmpty(presentOneTimeVersionName) || isEmpty(applicationVersionName)) {
        log_info(
          `${NAME} Hook plugin will be presented: true, presentOneTimeVersionName or applicationVersionName is empty`,
          versions,
        );
        return true;
      }
      if (presentOneTimeVersionName === applicationVersionName) {
        log_info(
          `${NAME} Hook plugin will be presented: false, this plugin was already presented before for version name ${applicationVersionName}`,
          versions,
        );
        return false;
      }
      await removeLatestWatchedVersionNumberFromStorage(key, namespace);
      log_info(
        `${NAME} Hook plugin will be presented: true, this plugin version name ${applicationVersionName} was not presented yet`,
        versions,
      );
      return true;
    },

    async onFinishHookSuccessfully(): Promise<boolean> {
      if (!isEnabled) {
        log_info(`${NAME}  Plugin state will not be saved, presentOneTimeEnabled logic is false`);
        return true;
      }
      log_info(`${NAME} Plugin hook state will be saved`);
      return saveLatestWatchedVersionNumberToStorage(key, namespace);
    },
  };
}
