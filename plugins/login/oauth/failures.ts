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
