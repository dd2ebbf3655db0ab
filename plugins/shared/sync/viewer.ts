import { parseClaims } from "../../login/oauth/claims";

/** Whoever is signed in with an identifier that says nothing of them. */
export const NAMELESS = "";

/**
 * Says whose identifier it is. Mostly that is an access token, and each sign-in and each renewal brings another one:
 * a signed token names its viewer, any other stands for whoever is signed in until they sign out.
 */
export function nameViewer(identifier: unknown): string {
  const isSigned = typeof identifier === "string" && identifier.split(".").length === 3;
  return String((isSigned && parseClaims(identifier)?.sub) || NAMELESS);
}
