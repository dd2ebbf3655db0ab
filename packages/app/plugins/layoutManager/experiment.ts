import { START_TIMEOUT } from "@sunvale/foundation/events/timeLimit";
import { RequestBuilder } from "@sunvale/foundation/pipes/requestBuilder";
import { localStorage, sessionStorage } from "@sunvale/foundation/storage/storage";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import { getHost } from "@sunvale/host/current";
import { pluginLogger } from "./logger";

export const NAMESPACE = "KFLayoutManager";
export const STORAGE_KEYS = {
  ASSIGNED: "assigned",
  EXPERIMENT_ID: "experiment_id",
  TREATMENT_LAYOUT: "treatment_layout_id",
} as const;

export interface StoredExperiment {
  assigned?: unknown;
  experiment_id?: unknown;
  treatment_layout_id?: unknown;
}

const KEYS = Object.values(STORAGE_KEYS);

export async function getExperimentFromLocalStorage(): Promise<StoredExperiment> {
  const values = await Promise.all(KEYS.map((key) => localStorage.getItem(key, NAMESPACE)));
  return Object.fromEntries(KEYS.map((key, index) => [key, values[index] ?? undefined]));
}

export async function saveExperimentInLocalStorage(experiment: {
  assigned: boolean;
  experiment_id: unknown;
  treatment_layout_id: string;
}): Promise<void> {
  pluginLogger.info({ message: "saving experiment data in local storage", data: experiment });
  const texts = { ...experiment, assigned: String(experiment.assigned) };
  await Promise.all(KEYS.map((key) => localStorage.setItem(key, texts[key], NAMESPACE)));
}

export async function clearExperimentInStorage(): Promise<void> {
  pluginLogger.info("Clearing experiment data from storage");
  await Promise.all(KEYS.map((key) => localStorage.removeItem(key, NAMESPACE)));
}

const ENDPOINT_PATH = "/experiments/assignedToExperiment";

/** The service's address is a setting of the build; without it the app takes part in no experiment. */
export const EXPERIMENT_ASSIGNMENT_ENDPOINT = () => {
  const host = getHost().settings.experimentServiceUrl;
  return host ? host + ENDPOINT_PATH : undefined;
};

/** Asks which layout this device gets; undefined if the service gives no answer. */
export async function callAssignmentEndpoint(settings: {
  experiment_id?: unknown;
}): Promise<unknown> {
  const { experiment_id } = settings;
  const token = await sessionStorage.getItem("signedDeviceInfoToken");
  if (!token) {
    pluginLogger.warning(
      "Layout Manager: Token is not defined - please make sure DI plugin is installed",
    );
  }
  const url = EXPERIMENT_ASSIGNMENT_ENDPOINT();
  if (!url) return undefined;
  pluginLogger.info({ message: "Calling assignment endpoint", data: { url, experiment_id } });
  const request = new RequestBuilder()
    .setUrl(url)
    .setMethod("post")
    .addBodyParams({ pluginConfig: { experiment_id }, token });
  request.timeout = START_TIMEOUT;
  const result = await request.call();
  if (!result || !("error" in result)) return result?.response;
  // Only the message is logged: the error itself holds the request, and with it the token.
  pluginLogger.error({ message: messageOf(result.error), data: { url, experiment_id } });
  return undefined;
}
