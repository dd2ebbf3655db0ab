/** What a login plugin offers to the rest of the app. */
export interface LoginProtocol {
  isLoggedIn(): Promise<boolean>;
  /** Fails when the viewer has to sign in again. */
  refresh(): Promise<unknown>;
  logout(): Promise<void>;
  startLoginFlow(): Promise<void>;
  deleteAccount(): Promise<void>;
  canDeleteAccount(): boolean;
}

/** Whose sign-in is asked for. */
export interface LoginParameters {
  auth_provider?: string;
  river?: unknown;
}

export type GetLoginProtocol = (parameters?: LoginParameters) => Promise<LoginProtocol>;
