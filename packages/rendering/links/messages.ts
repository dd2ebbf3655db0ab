/**
 * Builds the texts logged or thrown when an "open" link lacks its parameters, cannot be resolved,
 * or leads to no screen or entry; each contains the URL.
 */
export const typeWarningMessage = (url: string) =>
  `Cannot resolve ${url} - missing type, screen_id or feed_locator param`;

export const resolveError = (url: string) =>
  `An error ocurred while resolving ${url} - please check the logs for more info. Redirecting to home screen`;

export const noTargetScreenError = (url: string) =>
  `Cannot find target screen for ${url} - please check the provided parameters`;

export const noResolvedEntryError = (url: string) =>
  `Cannot resolve entry for ${url} - please check the provided parameters`;
