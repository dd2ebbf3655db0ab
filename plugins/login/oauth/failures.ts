import { type FailureKind, isPage, kindOfFailure } from "@sunvale/foundation/http/failures";
import { valueAt } from "@sunvale/foundation/values/path";
import { AnsweredError, describeError } from "../../plugin-utils/failures";

/** Error codes of the protocol for temporary problems, whatever the response's status. */
const PASSING = ["temporarily_unavailable", "server_error", "slow_down"];

/**
 * Classifies a failed request to the authorization server. Only a "refusal" is final; other requests may be
 * repeated.
 */
export function kindOfOAuthFailure(failure: unknown): FailureKind {
  const { code = "" } = describeError(failure);
  if (PASSING.includes(code) || isPage(valueAt(failure, "response.data"))) return "trouble";
  return failure instanceof AnsweredError ? "refusal" : kindOfFailure(failure);
}

/**
 * Whether a gateway has refused the request before it reached the authorization server: one that blocks a country, or
 * a proxy whose server is stopped. The server itself names an error such as "invalid_grant".
 */
function isFromGateway(failure: unknown): boolean {
  const status = valueAt(failure, "response.status");
  const name = String(valueAt(failure, "response.data.error") ?? "");
  const isNamed = /^[a-z_]+$/.test(name) && name !== "not_found";
  return status === 451 || ((status === 403 || status === 404) && !isNamed);
}

/** Whether the server or a gateway has refused the request, so that the viewer may have to sign in again. */
export const isRefused = (failure: unknown): boolean =>
  kindOfOAuthFailure(failure) === "refusal" || isFromGateway(failure);

/** Whether the authorization server itself does not know the viewer any more. */
export const endsSignIn = (failure: unknown): boolean =>
  kindOfOAuthFailure(failure) === "refusal" && !isFromGateway(failure);
