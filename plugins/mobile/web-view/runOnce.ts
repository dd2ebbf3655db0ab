/** Once a page was shown that is to be seen only once, no other stands before a screen until the app ends. */
export const skipHookHandler = {
  shouldSkipHook: false,

  setShouldSkipHookProperty({ run_hook_once }: Readonly<Record<string, unknown>>): void {
    this.shouldSkipHook ||= run_hook_once === true;
  },
};
