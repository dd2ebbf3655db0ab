import { parseClaims } from "../../login/oauth/claims";

/** The name of a viewer whose identifier does not reveal who they are. */
export const NAMELESS = "";

/**
 * Returns a stable name for the viewer with this identifier; null if nobody is signed in. Mostly the identifier is an
 * access token, which changes with each sign-in and each renewal. Signed tokens contain the viewer's id; any other one
 * stands for the signed-in viewer until they sign out.
 */
export function nameViewer(identifier: unknown): string | null {
  if (!identifier) return null;
  const isSigned = typeof identifier === "string" && identifier.split(".").length === 3;
  return String((isSigned && parseClaims(identifier)?.sub) || NAMELESS);
}
