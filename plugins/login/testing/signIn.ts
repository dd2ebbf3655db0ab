import { createOrvoStore } from "@sunvale/foundation/createStore";
import { setAppReady } from "@sunvale/foundation/store/appState";
import { to64 } from "@sunvale/foundation/values/base64";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { vi } from "vitest";
import { nowInSeconds } from "../../plugin-utils/tokenTime";
import { loginFlowNamespaceFallback } from "../authDataKeys";
import { OAuthDataModel } from "../oauth/dataModel";
import { EndPointData } from "../oauth/endPointData";

/** A promise delays the answer, until the request is given up. */
type Answer = object | Response | Error | Promise<object>;

interface Sent {
  body: string;
  signal: AbortSignal;
}

const SERVER = "https://accounts.example";
const sourceOf = (name: string) => ({ source: `${SERVER}/${name}` });

export const signedToken = (claims: object) => `e30.${to64(JSON.stringify(claims))}.c2ln`;

export const refusal = (error: string, status = 400) => Response.json({ error }, { status });

export const after = (milliseconds: number, answer: object) =>
  new Promise<object>((resolve) => setTimeout(resolve, milliseconds, answer));

/** Starts the plugin on a television, with an authorization server that gives the answers set by `answer`. */
export function startTelevision() {
  const host = createMemoryHost({ os: "android", isTV: true });
  installHost(host);
  const store = createOrvoStore();
  store.dispatch(setAppReady());

  const answers: Record<string, Answer[]> = {};
  const requests: { name: string; body: unknown }[] = [];
  vi.stubGlobal("fetch", async (url: string, { body, signal }: Sent) => {
    const name = url.slice(SERVER.length + 1);
    requests.push({ name, body: JSON.parse(body) });
    const givenUp = new Promise<never>((_, reject) => {
      signal.addEventListener("abort", () => reject(signal.reason));
    });
    const answer = (await Promise.race([answers[name]?.shift(), givenUp])) ?? {};
    if (answer instanceof Error) throw answer;
    return answer instanceof Response ? answer : Response.json(answer);
  });

  return {
    host,
    store,
    requests,
    /** Sets the server's next answers for an endpoint; afterwards it answers with an empty record. */
    answer: (name: string, ...next: Answer[]) => {
      answers[name] = next;
    },
  };
}

interface ServerChanges {
  refresh?: string;
  deleteAccount?: string;
  scopes?: string;
}

export const createModel = (changes: ServerChanges = {}) =>
  OAuthDataModel.dataModelWithData({
    endPointData: new EndPointData(
      sourceOf("device"),
      sourceOf("token"),
      { ...sourceOf("refresh"), ...(changes.refresh !== undefined && { source: changes.refresh }) },
      sourceOf("logout"),
      { source: changes.deleteAccount },
      "sunvale-tv",
      changes.scopes,
    ),
    namespace: loginFlowNamespaceFallback,
    payload: { id: "film" },
    river: { id: "sign-in", type: "login", data: { auth_provider: "oauth2" } },
  });

/** Signs a viewer in with tokens that are due for a refresh. */
export async function signIn(changes: Record<string, unknown> = {}, server: ServerChanges = {}) {
  const model = await createModel(server);
  await model.saveLoginData({
    access_token: "first",
    refresh_token: "a",
    refresh_date_unix_timestamp: nowInSeconds() - 1,
    ...changes,
  });
  return model;
}
