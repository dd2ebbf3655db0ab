import { type FailureKind, isPage, kindOfFailure } from "@sunvale/foundation/http/failures";
import { valueAt } from "@sunvale/foundation/values/path";
import { AnsweredError, describeError } from "../../plugin-utils/failures";

/** The protocol's words for what passes by itself, whatever the status. */
const PASSING = ["temporarily_unavailable", "server_error", "slow_down"];

/** What a failed request says of the authorization server. Only a refusal is its last word on the request. */
export function kindOfOAuthFailure(failure: unknown): FailureKind {
  const { code = "" } = describeError(failure);
  if (PASSING.includes(code) || isPage(valueAt(failure, "response.data"))) return "trouble";
  return failure instanceof AnsweredError ? "refusal" : kindOfFailure(failure);
}
