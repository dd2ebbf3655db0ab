import { Logger } from "@sunvale/foundation/logging/logger";
import { messageOf } from "@sunvale/foundation/values/messageOf";

export const logger = new Logger("general", "plugins/local-storage-favourites-action");

/** Logs the result of an access to the list, and returns it or fails with it. */
export async function reported<Result>(
  work: string,
  isSyncing: boolean,
  access: () => Promise<Result>,
): Promise<Result> {
  const remote = `with remote: ${isSyncing}`;
  try {
    const result = await access();
    logger.debug(`${work} data completed ${remote}, success: true`);
    return result;
  } catch (error) {
    logger.error(`${work} data failed ${remote}, error: ${messageOf(error)}`);
    throw error;
  }
}
