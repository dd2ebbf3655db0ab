/*
 * Exchanges a PIN for a remote log sink. The app's details are read from session storage and
 * posted together with the PIN, and the address and token in the answer configure the sink. A
 * failure on the way to the answer is reported on the console and gives undefined, so callers have
 * to check for a sink.
 */
import { serviceOrigin } from "@sunvale/config/service/addresses";
import { httpClient } from "../http/httpClient";
import { sessionStorage } from "../storage/storage";
import { asStoredText } from "../storage/storedText";
import { valueAt } from "../values/path";
import type { Sink } from "./glintCore";
import { redact } from "./redact";
import { createRemoteSink } from "./remoteSink";

/** Creates a place for this device's log on the platform's server, and returns the sink that writes to it. */
export async function getRemoteSink(pin?: string | null): Promise<Sink | undefined> {
  if (!pin) return undefined;
  const activation = await activateBucket(pin);
  const address = valueAt(activation, "configuration.remote_logger_url");
  const token = valueAt(activation, "configuration.remote_logger_token");
  // Only an address of type string makes a sink. A failed activation has none either, so it also
  // ends in the warning below.
  if (typeof address === "string") return createRemoteSink({ address, token: String(token) });
  console.warn("Could not create remote sink because of missing configuration");
  return undefined;
}

async function activateBucket(pin: string): Promise<unknown> {
  try {
    // Inside the `try`, so that missing details about the app are reported like a failed request.
    const bucket = { ...(await describeApp()), pin_code: pin };
    const { data } = await httpClient.post(
      `${serviceOrigin()}/api/v1/apps/bucket_activations`,
      { bucket },
      { headers: { "Content-Type": "application/json" } },
    );
    return data;
  } catch (failure) {
    const message = valueAt(failure, "response.data.message");
    // The failure may carry the request, and with it the PIN, so it is redacted before it is
    // printed.
    console.error("Failed to activate bucket", redact(message), redact(failure));
    return undefined;
  }
}

/** The app's version and bundle, which the host stores with the session's values. */
async function describeApp() {
  const read = async (key: string) => asStoredText(await sessionStorage.getItem(key));
  // `Promise.all` keeps the order of the keys, so the names on the left must stay in step with the
  // list.
  const [app_version_id, bundle_id, version, build_num] = await Promise.all(
    ["version_id", "bundleIdentifier", "version_name", "build_version"].map(read),
  );
  // Only the build number is required; an empty one counts as missing, and no request is sent.
  if (!build_num) throw new Error("the device does not tell the app's version");
  return { app_version_id, app_info: { bundle_id, version, build_num } };
}
