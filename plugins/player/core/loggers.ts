import { componentsLogger } from "@sunvale/foundation/logging/loggers";

export const createComponentLogger = (name: string) => componentsLogger.addSubsystem(name);

export const playerControllerLogger = createComponentLogger("PlayerController");
