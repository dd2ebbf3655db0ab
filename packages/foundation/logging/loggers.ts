import { Logger } from "./logger";

/** The loggers of the whole app, made with the given class. */
export function getUtilsLogger(Kind: typeof Logger = Logger) {
  const { logLevels } = Kind;
  if (Kind.mock) {
    const mock = new Kind("mock", "native-utils");
    return { kiteframeLogger: mock, coreLogger: mock, logger: mock, utilsLogger: mock, logLevels };
  }
  const kiteframeLogger = new Kind("Kiteframe", "app");
  const coreLogger = kiteframeLogger.addSubsystem("core");
  return {
    kiteframeLogger,
    coreLogger,
    /** The logger for plugins. */
    logger: kiteframeLogger.addSubsystem("plugins"),
    utilsLogger: coreLogger.addSubsystem("utils"),
    logLevels,
  };
}

export const { kiteframeLogger, coreLogger, logger, utilsLogger, logLevels } = getUtilsLogger();

export const bridgeLogger = coreLogger.addSubsystem("nativeBridge");
export const componentsLogger = coreLogger.addSubsystem("components");
export const coreAppLogger = coreLogger.addSubsystem("app");
export const deepLinkingLogger = coreAppLogger.addSubsystem("deepLinking");
export const orvoPipesLogger = coreLogger.addSubsystem("orvo-pipes");
export const orvoPipesClientLogger = coreLogger.addSubsystem("orvo-pipes-client");
export const sharedHooksLogger = utilsLogger.addSubsystem("sharedHooks");
