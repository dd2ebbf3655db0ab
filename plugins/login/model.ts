/** The operations that a login plugin offers to other plugins. */
export interface LoginProtocol {
  isLoggedIn(): Promise<boolean>;
  /** Fails when the viewer has to sign in again. */
  refresh(): Promise<unknown>;
  logout(): Promise<void>;
  startLoginFlow(): Promise<void>;
  deleteAccount(): Promise<void>;
  canDeleteAccount(): boolean;
}

/** Names the provider whose sign-in is meant. */
export interface LoginParameters {
  auth_provider?: string;
  river?: unknown;
}

export type GetLoginProtocol = (parameters?: LoginParameters) => Promise<LoginProtocol>;
