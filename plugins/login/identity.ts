/** The plugin's identifier, and the storage namespace that holds a copy of the login data. */
export const PLUGIN_ID = "orvo_login_plugin_oauth_tv_2_0";

export const SCREEN = { identifier: PLUGIN_ID } as const;
