/** Where feed endpoints find the tokens, as in "kiteframe-login-flow.access_token". */
export const loginFlowNamespaceFallback = "kiteframe-login-flow";

/** The keys of the login data, as feed endpoints and the account screen read them too. */
export const AuthDataKeys = {
  access_token: "access_token",
  /** Names the namespace of the latest sign-in. */
  overridedNamespace: "overrided_namespace",
  id_token: "id_token",
  refresh_token: "refresh_token",
  expires_in: "expires_in",
  deviceId: "deviceId",
  end_point_data: "end_point_data",
  auth_provider: "auth_provider",
  refresh_date_unix_timestamp: "refresh_date_unix_timestamp",
} as const;
