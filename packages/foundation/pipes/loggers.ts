import { sharedHooksLogger } from "../logging/loggers";

export const feedLoaderLogger = sharedHooksLogger.addSubsystem("useFeedLoader");
export const feedRefreshLogger = sharedHooksLogger.addSubsystem("feed-refresh");
export const buildPipesUrlLogger = sharedHooksLogger.addSubsystem("build-pipes-url");
