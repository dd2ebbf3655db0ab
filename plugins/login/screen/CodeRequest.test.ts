import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";
import { AnsweredError } from "../../plugin-utils/failures";
import { OAuthDataModel } from "../oauth/dataModel";
import { EndPointData } from "../oauth/endPointData";
import { getDevicePin, getDeviceToken } from "../oauth/service";
import { CodeRequest } from "./CodeRequest";

vi.mock("../oauth/service");

const CODE = { device_code: "device", user_code: "ABCD", interval: 5, expires_in: 600 };
const rejected = (error: string) => ({ response: { status: 400, data: { error } } });

const onCode = vi.fn();
const onSignedIn = vi.fn();
const onRefused = vi.fn();
let request: CodeRequest;
let openScreen: () => CodeRequest;

beforeEach(() => {
  vi.useFakeTimers();
  vi.resetAllMocks();
  installHost(createMemoryHost({ os: "android", isTV: true }));
  const dataModel = new OAuthDataModel({
    endPointData: EndPointData.endPointDataWithData({ clientId: "television" }),
    namespace: "kiteframe-login-flow",
  });
  openScreen = () => new CodeRequest({ dataModel, headers: null, onCode, onSignedIn, onRefused });
  request = openScreen();
  vi.mocked(getDevicePin).mockResolvedValue(CODE);
  vi.mocked(getDeviceToken).mockRejectedValue(rejected("authorization_pending"));
});
afterEach(() => {
  request.stop();
  vi.useRealTimers();
});

/** The number of token requests so far, after each of these seconds. */
async function questionsAfter(...seconds: number[]) {
  const counts: number[] = [];
  for (const time of seconds) {
    await vi.advanceTimersByTimeAsync(time * 1000);
    counts.push(vi.mocked(getDeviceToken).mock.calls.length);
  }
  return counts;
}

test("asks at once, then in the server's interval, and waits longer after each 'slow_down'", async () => {
  vi.mocked(getDeviceToken)
    .mockRejectedValueOnce(new AnsweredError("authorization_pending"))
    .mockRejectedValueOnce(rejected("slow_down"))
    .mockRejectedValueOnce(rejected("slow_down"));
  void request.loadDeviceData();
  expect(await questionsAfter(0, 4.9, 0.1, 9.9, 0.1)).toEqual([1, 1, 2, 2, 3]);
  expect(await questionsAfter(14.9, 0.1, 14.9, 0.1)).toEqual([3, 4, 4, 5]);
});

test.each([
  ["goes on with the code after no answer", { request: {} }, 3],
  ["asks a server in trouble about the same code again", { response: { status: 503 } }, 3],
  ["asks again a server that restarts behind its gateway", { response: { status: 404 } }, 3],
  ["leaves a server alone that refuses for reasons of its own", rejected("invalid_client"), 1],
])("%s", async (_, failure, questions) => {
  vi.mocked(getDeviceToken).mockRejectedValueOnce(failure);
  void request.loadDeviceData();
  expect(await questionsAfter(10)).toEqual([questions]);
  await questionsAfter(590);
  expect(onCode).toHaveBeenCalledTimes(2);
});

test.each([
  ["0", 0],
  ["more than a timer can hold", 3_600_000],
])(
  "fetches another code once the first one has expired, and keeps one with a lifetime of %s",
  async (_, expires_in) => {
    vi.mocked(getDevicePin).mockResolvedValueOnce({ ...CODE, expires_in: 12 });
    vi.mocked(getDevicePin).mockResolvedValue({ ...CODE, expires_in });
    void request.loadDeviceData();
    await questionsAfter(12);
    expect(onCode).toHaveBeenCalledTimes(2);
    await questionsAfter(3600);
    expect(onCode).toHaveBeenCalledTimes(2);
  },
);

test("shows a code that arrives as a number", async () => {
  vi.mocked(getDevicePin).mockResolvedValue({ ...CODE, user_code: 12345678 });
  await request.loadDeviceData();
  expect(onCode).toHaveBeenCalledWith(expect.objectContaining({ user_code: "12345678" }));
});

test.each(["access_denied", "expired_token"])("begins anew after %s", async (error) => {
  vi.mocked(getDeviceToken).mockRejectedValue(rejected(error));
  void request.loadDeviceData();
  // Waits first, or a server that refuses everybody would be asked without end.
  expect(await questionsAfter(4.9)).toEqual([1]);
  expect(onRefused).not.toHaveBeenCalled();
  expect(await questionsAfter(60)).toEqual([1]);
  expect(onRefused).toHaveBeenCalledTimes(1);
});

test("asks again for a code that did not come", async () => {
  vi.mocked(getDevicePin).mockRejectedValueOnce(new Error("no network")).mockResolvedValueOnce({});
  void request.loadDeviceData();
  await questionsAfter(4.9);
  expect(onCode).not.toHaveBeenCalled();
  await questionsAfter(10.2);
  expect(onCode.mock.calls).toMatchObject([[CODE]]);
});

test("does not go on when the viewer has left before the server answers", async () => {
  let answer = (_token: string) => {};
  vi.mocked(getDeviceToken).mockReturnValueOnce(
    new Promise((resolve) => {
      answer = resolve;
    }),
  );
  void request.loadDeviceData();
  await questionsAfter(0);
  request.stop();
  answer("token");
  await questionsAfter(60);
  expect(onSignedIn).not.toHaveBeenCalled();
});

test("signs a viewer in who leaves right after confirming the code", async () => {
  void request.loadDeviceData();
  await questionsAfter(1);
  request.stop();
  request.stop();
  expect(await questionsAfter(0, 60)).toEqual([2, 2]);
});

test("goes on from a screen that the viewer has opened again before the answer about the confirmed code", async () => {
  void request.loadDeviceData();
  await questionsAfter(1);
  vi.mocked(getDeviceToken).mockImplementationOnce(async () => {
    await new Promise((answer) => setTimeout(answer, 1000));
    return "token";
  });
  request.stop();
  request = openScreen();
  void request.loadDeviceData();
  await questionsAfter(0.9);
  expect(onSignedIn).not.toHaveBeenCalled();
  await questionsAfter(60);
  expect(onSignedIn).toHaveBeenCalledTimes(1);
});

describe("after a sign-in that the viewer has left", () => {
  const PENDING = rejected("authorization_pending");
  const signIn = {
    endPointData: EndPointData.endPointDataWithData({ clientId: "television" }),
    namespace: "kiteframe-login-flow",
    river: { id: "sign-in", type: "hook", data: {} },
  };
  beforeEach(async () => {
    const left = await OAuthDataModel.dataModelWithData(signIn);
    await left.saveDevicePinResponseData({ ...CODE, device_code: "left" });
    const dataModel = await OAuthDataModel.dataModelWithData(signIn);
    request = new CodeRequest({ dataModel, headers: null, onCode, onSignedIn, onRefused });
  });

  /** The server's answers about a code, the last one for good. */
  const answers = (codes: Record<string, unknown[]>) =>
    vi.mocked(getDeviceToken).mockImplementation(async (_, code) => {
      const [answer, ...next] = codes[code] ?? [];
      if (next.length > 0) codes[code] = next;
      if (answer === "token") return answer;
      throw answer;
    });

  test.each([
    ["its code was confirmed meanwhile", ["token"], [PENDING]],
    ["its code is confirmed while the next one is shown", [PENDING, PENDING, "token"], [PENDING]],
    ["its code was confirmed, and the network is late", [{ request: {} }, "token"], [PENDING]],
    ["both codes are confirmed", [PENDING, "token"], [PENDING, "token"]],
  ])("signs in once when %s", async (_, left, device) => {
    answers({ left, device });
    void request.loadDeviceData();
    await questionsAfter(60);
    expect(onSignedIn).toHaveBeenCalledTimes(1);
    const { settledResults } = vi.mocked(getDeviceToken).mock;
    expect(settledResults.filter(({ type }) => type === "fulfilled")).toHaveLength(1);
  });

  test("asks about its code in the same interval until the server refuses that", async () => {
    answers({ left: [PENDING, rejected("expired_token")], device: [PENDING] });
    void request.loadDeviceData();
    expect(await questionsAfter(0, 5, 5, 50)).toEqual([2, 4, 5, 15]);
    expect(onRefused).not.toHaveBeenCalled();
  });
});
