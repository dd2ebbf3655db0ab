import { redact } from "../logging/redact";
import { memberOf } from "./memberOf";

/** What went wrong, in words: anything may be thrown, and devices tell of failures in plain records. */
export function messageOf(error: unknown): string {
  const message = memberOf(error, "message");
  if (typeof message === "string") return message;
  return typeof error === "object" ? JSON.stringify(redact(error)) : String(error);
}
