import { utilsLogger } from "../logging/loggers";

const logger = utilsLogger.addSubsystem("events");

/** Calls a function that may be a plugin's. If it fails, that is logged, and the caller can go on with the others. */
export function attempt<Result>(name: string, run: () => Result): Result | undefined {
  try {
    return run();
  } catch (exception) {
    logger.error({ message: `${name} failed`, exception });
    return undefined;
  }
}
