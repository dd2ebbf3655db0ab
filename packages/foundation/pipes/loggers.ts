import { coreLogger, sharedHooksLogger } from "../logging/loggers";

export const orvoPipesLogger = coreLogger.addSubsystem("orvo-pipes");
export const orvoPipesClientLogger = coreLogger.addSubsystem("orvo-pipes-client");
export const feedLoaderLogger = sharedHooksLogger.addSubsystem("useFeedLoader");
export const feedRefreshLogger = sharedHooksLogger.addSubsystem("feed-refresh");
export const buildPipesUrlLogger = sharedHooksLogger.addSubsystem("build-pipes-url");
