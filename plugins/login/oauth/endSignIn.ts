import { createQueue } from "@sunvale/foundation/events/queue";
import { describeError } from "../../plugin-utils/failures";
import type { DataSource } from "../../plugin-utils/pipesClientService";
import { log_debug, log_error, log_warning } from "../logger";
import { buildOAuthRequest, performOAuthRequest } from "./request";

/** A sign-out that ends late would remove what the viewer has signed in with after an earlier one. */
export const inTurn = createQueue();

interface SignedIn {
  removeAllLoginData(): Promise<void>;
}

/** The device forgets the sign-in also when the server cannot be told. */
export async function endSignIn<Result>(
  name: string,
  signedIn: SignedIn,
  tellServer: () => Promise<Result>,
): Promise<Result> {
  try {
    return await tellServer();
  } catch (error) {
    const { message, ...details } = describeError(error);
    log_error(`${name}: failed message: ${message}`, { details });
    throw error;
  } finally {
    await signedIn.removeAllLoginData();
  }
}

export const deleteAccount = (
  account: SignedIn & { getDeleteAccountData(): DataSource | undefined },
): Promise<void> =>
  inTurn(async () => {
    const dataSource = account.getDeleteAccountData();
    if (!dataSource?.source) {
      log_warning("deleteAccount: Data source is not defined, skipping request to delete account");
      return;
    }
    await endSignIn("deleteAccount", account, () => {
      log_debug("deleteAccount: before", { source: dataSource });
      return performOAuthRequest("deleteAccount", buildOAuthRequest({ dataSource }));
    });
    log_debug("deleteAccount: Account deletion service completed");
  });
