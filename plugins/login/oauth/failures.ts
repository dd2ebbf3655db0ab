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

/** The authorization server names an error such as "invalid_grant". A gateway only repeats the status. */
const SERVERS_ERROR = /^(?!not_found$|forbidden$)[a-z_]+$/;

/**
 * Whether a gateway has refused the request before it reached the authorization server: one that blocks a country, or
 * a proxy whose server is stopped.
 */
function isFromGateway(failure: unknown): boolean {
  const status = valueAt(failure, "response.status");
  const isNamed = SERVERS_ERROR.test(String(valueAt(failure, "response.data.error") ?? ""));
  return status === 451 || ((status === 403 || status === 404) && !isNamed);
}

/** Whether the server or a gateway has refused the request, so that the viewer may have to sign in again. */
export const isRefused = (failure: unknown): boolean =>
  kindOfOAuthFailure(failure) === "refusal" || isFromGateway(failure);

/** Whether the authorization server itself does not know the viewer any more. */
export const endsSignIn = (failure: unknown): boolean =>
  kindOfOAuthFailure(failure) === "refusal" && !isFromGateway(failure);
