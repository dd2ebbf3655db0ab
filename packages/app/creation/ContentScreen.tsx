import { componentsLogger } from "@sunvale/foundation/logging/loggers";

const logger = componentsLogger.addSubsystem("unknown-component");
const MESSAGE = "Content wasn't resolved properly - please check your datasource";

/** Stands where content has no component; the error boundary shows what follows. */
export function ContentScreen(props: object): never {
  logger.warning({ message: MESSAGE, data: props });
  throw new Error(MESSAGE);
}
