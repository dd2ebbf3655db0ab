import { redact } from "../logging/redact";
import { memberOf } from "./memberOf";

/** The message of an error. Any value may be thrown, and devices report errors as plain records. */
export function messageOf(error: unknown): string {
  const message = memberOf(error, "message");
  if (typeof message === "string") return message;
  return typeof error === "object" ? JSON.stringify(redact(error)) : String(error);
}
