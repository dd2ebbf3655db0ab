import { createHash, randomUUID } from "node:crypto";
import { LAYOUT_IDS } from "@sunvale/config/service/addresses";
import type { Language } from "@sunvale/config/service/texts";
import { isRecord } from "@sunvale/config/values/isRecord";
import { type Answer, json } from "../answer";
import { languageOf } from "../language";
import { parseJson, type ReceivedRequest } from "../requests";
import { confirmationPage, type Kind } from "./page";

interface Code {
  userCode: string;
  language: Language;
  kind: Kind;
  expires: number;
  /** The viewer's decision; undefined until they have made one. */
  answer?: { email: string } | "denied";
}

/** The codes and tokens of one service. */
export interface SignIns {
  /** Seconds for which an access token is valid. */
  tokenLife: number;
  codes: Map<string, Code>;
  /** The unused refresh tokens, with the e-mail address of their viewer. */
  refreshTokens: Map<string, string>;
  /** The access tokens that were not revoked, with the e-mail address of their viewer. */
  accessTokens: Map<string, string>;
}

export const createSignIns = (): SignIns => ({
  tokenLife: 3600,
  codes: new Map(),
  refreshTokens: new Map(),
  accessTokens: new Map(),
});

const KINDS = ["tv", "mobile", "tablet"] as const;

const CODE_LIFE = 600;
const INTERVAL = 2;
/** Without letters that look like digits. */
const LETTERS = "BCDFGHJKLMNPQRSTVWXZ";

const refuse = (error: string, status = 400) => json({ error }, status);

const letters = (count: number) =>
  Array.from({ length: count }, () => LETTERS[Math.floor(Math.random() * LETTERS.length)]).join("");

const encode = (content: object) => Buffer.from(JSON.stringify(content)).toString("base64url");

/** Creates tokens in the format of signed ones. Their signature is never checked here. */
function createTokens(signIns: SignIns, email: string): Answer {
  const sub = createHash("sha256").update(email).digest("hex").slice(0, 16);
  const exp = Math.floor(Date.now() / 1000) + signIns.tokenLife;
  const content = `${encode({ alg: "HS256" })}.${encode({ sub, email, exp, jti: randomUUID() })}`;
  const access_token = `${content}.${createHash("sha256").update(content).digest("base64url")}`;
  const refresh_token = randomUUID();
  signIns.accessTokens.set(access_token, email);
  signIns.refreshTokens.set(refresh_token, email);
  return json({
    access_token,
    refresh_token,
    token_type: "Bearer",
    expires_in: signIns.tokenLife,
  });
}

/** Whether this token, or the one in this header, has ended. Texts without an end are valid for ever. */
export function hasEnded(token = ""): boolean {
  const [, content = ""] = token.split(".");
  const claims = parseJson(Buffer.from(content, "base64url").toString());
  return Number(Object(claims).exp ?? Number.POSITIVE_INFINITY) < Math.floor(Date.now() / 1000);
}

/** Browsers have the layout of televisions. */
const kindOf = (headers: ReceivedRequest["headers"]): Kind =>
  headers["x-kestova-platform"] === "web"
    ? "web"
    : (KINDS.find((kind) => LAYOUT_IDS[kind] === headers["x-kestova-layout-id"]) ?? "device");

function createCode({ origin, headers }: ReceivedRequest, { codes }: SignIns): Answer {
  const device_code = randomUUID();
  const userCode = `${letters(4)}-${letters(4)}`;
  codes.set(device_code, {
    userCode,
    language: languageOf(headers["x-kestova-language-code"]),
    kind: kindOf(headers),
    expires: Date.now() + CODE_LIFE * 1000,
  });
  return json({
    device_code,
    user_code: userCode,
    verification_uri: `${origin}/api/app/link`,
    verification_uri_complete: `${origin}/api/app/link?code=${userCode}`,
    expires_in: CODE_LIFE,
    interval: INTERVAL,
  });
}

function takeCode(deviceCode: string, signIns: SignIns): Answer {
  const code = signIns.codes.get(deviceCode);
  if (!code || code.expires < Date.now()) return refuse("expired_token");
  if (!code.answer) return refuse("authorization_pending");
  signIns.codes.delete(deviceCode);
  return code.answer === "denied"
    ? refuse("access_denied")
    : createTokens(signIns, code.answer.email);
}

/** Each refresh token can be used once. */
function renew(token: string, signIns: SignIns): Answer {
  const email = signIns.refreshTokens.get(token);
  signIns.refreshTokens.delete(token);
  return email ? createTokens(signIns, email) : refuse("invalid_grant");
}

/** Signs the viewer out on all devices. */
function deleteAccount({ headers }: ReceivedRequest, signIns: SignIns): Answer {
  const viewer = signIns.accessTokens.get(headers.authorization?.replace("Bearer ", "") ?? "");
  if (!viewer) return refuse("invalid_token", 401);
  for (const tokens of [signIns.accessTokens, signIns.refreshTokens]) {
    for (const [token, email] of tokens) if (email === viewer) tokens.delete(token);
  }
  return json({});
}

/** Shows the page for entering the code, and stores the viewer's decision. */
function confirm(request: ReceivedRequest, { codes }: SignIns): Answer {
  const body = isRecord(request.body) ? request.body : {};
  const wanted = String(body.code ?? request.query.code ?? "")
    .trim()
    .toUpperCase();
  const code = [...codes.values()].find(
    ({ userCode, expires }) => userCode === wanted && expires > Date.now(),
  );
  // Without a known code only the browser tells the viewer's language.
  const { language, kind } = code ?? {
    language: languageOf(request.headers["accept-language"]?.slice(0, 2)),
    kind: "device",
  };
  if (request.method !== "POST") return confirmationPage({ language, kind, code: wanted });
  if (!code) return confirmationPage({ language, kind, code: wanted, message: "unknown" });
  code.answer = body.answer === "deny" ? "denied" : { email: String(body.email) };
  return confirmationPage({
    language,
    kind,
    message: code.answer === "denied" ? "denied" : "done",
  });
}

/** An authorization server for devices without a keyboard. */
export function signInAnswer(request: ReceivedRequest, signIns: SignIns): Answer | undefined {
  const body = isRecord(request.body) ? request.body : {};
  switch (request.path) {
    case "/api/app/device":
      return createCode(request, signIns);
    case "/api/app/token":
      return takeCode(String(body.device_code), signIns);
    case "/api/app/refresh":
      return renew(String(body.refresh_token), signIns);
    case "/api/app/logout":
      signIns.accessTokens.delete(String(body.access_token));
      return json({});
    case "/api/app/delete-account":
      return deleteAccount(request, signIns);
    case "/api/app/link":
      return confirm(request, signIns);
  }
}
