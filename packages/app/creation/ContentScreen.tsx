import { componentsLogger } from "@sunvale/foundation/logging/loggers";

const logger = componentsLogger.addSubsystem("unknown-component");
const MESSAGE = "Content wasn't resolved properly - please check your datasource";

/** Used where content has no component. It fails, so that the error boundary shows the error screen. */
export function ContentScreen(props: object): never {
  logger.warning({ message: MESSAGE, data: props });
  throw new Error(MESSAGE);
}
