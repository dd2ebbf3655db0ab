import { createQueue } from "@sunvale/foundation/events/queue";
import { isPage } from "@sunvale/foundation/http/failures";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import { describeError } from "../../plugin-utils/failures";
import type { DataSource } from "../../plugin-utils/pipesClientService";
import { forgetAccount } from "../../plugin-utils/signOutPort";
import { log_debug, log_error, log_warning } from "../logger";
import { buildOAuthRequest, performOAuthRequest } from "./request";

/** Sign-outs run one after the other: one that ends late would remove the tokens of a newer sign-in. */
export const inTurn = createQueue();

interface SignedIn {
  removeAllLoginData(): Promise<void>;
}

/** Removes the login data from the device even when the request to the server fails. */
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
    await endSignIn("deleteAccount", account, async () => {
      log_debug("deleteAccount: before", { source: dataSource });
      const answer = await performOAuthRequest("deleteAccount", buildOAuthRequest({ dataSource }));
      if (isPage(answer)) throw new Error("A web page has answered in place of the server");
      await forgetAccount().catch((error: unknown) =>
        log_error(`deleteAccount: The lists stay on the device: ${messageOf(error)}`),
      );
    });
    log_debug("deleteAccount: Account deletion service completed");
  });
