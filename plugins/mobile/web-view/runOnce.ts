/** After a page with `run_hook_once` was shown, no web page is shown as a hook until the app restarts. */
export const skipHookHandler = {
  shouldSkipHook: false,

  setShouldSkipHookProperty({ run_hook_once }: Readonly<Record<string, unknown>>): void {
    this.shouldSkipHook ||= run_hook_once === true;
  },
};
