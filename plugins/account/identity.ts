/** The component's type in layouts, and the subsystem of what it logs. */
export const PLUGIN_ID = "kiteframe-user-account-ui-component";
