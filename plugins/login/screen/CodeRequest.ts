import { isRecord } from "@sunvale/config/values/isRecord";
import { LONGEST_TIMER } from "@sunvale/foundation/events/timeLimit";
import { textFrom } from "@sunvale/foundation/values/fromOutside";
import { toNumber } from "@sunvale/foundation/values/numbers";
import { describeError } from "../../plugin-utils/failures";
import { log_debug, log_error, log_info } from "../logger";
import type { OAuthDataModel } from "../oauth/dataModel";
import { endsSignIn, kindOfOAuthFailure } from "../oauth/failures";
import { getDevicePin, getDeviceToken } from "../oauth/service";

/** The server's answer to the request for a code. */
export interface DevicePinResponse {
  device_code: string;
  user_code: string;
  verification_uri: string;
  verification_uri_complete?: string;
  verification_uri_with_user_code?: string;
  /** Seconds. */
  expires_in?: number;
  /** Seconds. */
  interval?: number;
}

const POLL_ERROR = {
  PENDING: "authorization_pending",
  SLOW_DOWN: "slow_down",
  DENIED: "access_denied",
  EXPIRED: "expired_token",
} as const;

/** Seconds between two token requests when the server names no interval. */
const DEFAULT_INTERVAL = 5;
/** Seconds that each "slow_down" adds to the interval, as the protocol requires. */
const SLOWER = 5;
/** Milliseconds before the request for a code is repeated. Doubled after each answered failure, up to the last. */
const [FIRST_RETRY, LAST_RETRY] = [5000, 60_000];

const after = (seconds: number, run: () => void) =>
  setTimeout(run, Math.min(seconds * 1000, LONGEST_TIMER));

interface CodeRequestOptions {
  dataModel: OAuthDataModel;
  headers: Record<string, unknown> | null;
  onCode: (code: DevicePinResponse) => void;
  onSignedIn: () => void;
  /** Called when the code was denied or has expired, to begin anew. */
  onRefused: () => void;
}

/** The request of the sign-in screen that is shown. */
let shown: CodeRequest | undefined;

/** Fetches a code, asks whether the viewer has confirmed it, and fetches another one once it has expired. */
export class CodeRequest {
  private code: DevicePinResponse | undefined;
  private pollTimer: ReturnType<typeof setTimeout> | undefined;
  private expiryTimer: ReturnType<typeof setTimeout> | undefined;
  private retryDelay = FIRST_RETRY;
  /** Seconds between two token requests for the current code. */
  private interval = DEFAULT_INTERVAL;
  /** The number of token requests for the current code. */
  private questions = 0;
  /** False once the screen is closed or another code is being fetched: answers that arrive then are ignored. */
  private isPolling = false;
  private isStopped = false;

  constructor(private readonly options: CodeRequestOptions) {}

  /** Asks a last time, since the viewer may have confirmed the code just before they left the screen. */
  stop(): void {
    const code = this.isPolling ? this.code : undefined;
    this.isStopped = true;
    if (shown === this) shown = undefined;
    this.rest();
    if (code) void this.getSignInStatus(code);
  }

  private rest(): void {
    clearTimeout(this.pollTimer);
    clearTimeout(this.expiryTimer);
    this.expiryTimer = undefined;
    this.isPolling = false;
  }

  async loadDeviceData(): Promise<void> {
    shown = this;
    this.rest();
    void this.signsInWithLeftCode();
    try {
      const code = toCode(await getDevicePin(this.options.dataModel, this.options.headers));
      if (this.isStopped) return;
      log_debug("loadDeviceData: completed");
      this.retryDelay = FIRST_RETRY;
      this.follow(code);
    } catch (error) {
      log_error("loadDeviceData: failed", { error: describeError(error) });
      if (this.isStopped) return;
      this.expiryTimer = setTimeout(() => void this.loadDeviceData(), this.retryDelay);
      if (kindOfOAuthFailure(error) === "unanswered") return;
      this.retryDelay = Math.min(2 * this.retryDelay, LAST_RETRY);
    }
  }

  private follow(code: DevicePinResponse): void {
    this.code = code;
    const { dataModel } = this.options;
    if (code.device_code === dataModel.leftCode) dataModel.leftCode = undefined;
    this.questions = 0;
    const interval = toNumber(code.interval) ?? 0;
    this.interval = interval > 0 ? interval : DEFAULT_INTERVAL;
    this.options.onCode(code);
    log_debug("New device data, updated");
    this.isPolling = true;
    const lifetime = toNumber(code.expires_in) ?? 0;
    if (lifetime > 0) {
      this.expiryTimer = after(lifetime, () => void this.loadDeviceData());
    }
    void this.getSignInStatus(code);
  }

  private async getSignInStatus(code: DevicePinResponse): Promise<void> {
    this.questions += 1;
    // One after the other, since the viewer may have confirmed both codes. `loadDeviceData` has asked right before the
    // first question.
    if (this.questions > 1 && (await this.signsInWithLeftCode())) return;
    try {
      await getDeviceToken(this.options.dataModel, code.device_code);
    } catch (error) {
      if (code !== this.code || !this.isPolling) {
        log_info("Get token failed, no data, autoupdate canceled");
      } else this.answer(error, code);
      return;
    }
    log_debug("getSignInStatus: complete");
    // The tokens are saved, but the screen may have been closed, or opened again with another code.
    shown?.finish();
  }

  /**
   * Whether the viewer has confirmed the code that they had left: its page may still be open in a browser, also if the
   * device has ended the app meanwhile.
   */
  private async signsInWithLeftCode(): Promise<boolean> {
    const { dataModel } = this.options;
    if (!dataModel.leftCode) return false;
    try {
      await getDeviceToken(dataModel, dataModel.leftCode);
    } catch (error) {
      const isPending = describeError(error).code === POLL_ERROR.PENDING;
      if (endsSignIn(error) && !isPending) dataModel.leftCode = undefined;
      return false;
    }
    shown?.finish();
    return true;
  }

  /** Stops first: a new code that is still on its way needs no questions any more. */
  private finish(): void {
    this.rest();
    this.stop();
    this.options.onSignedIn();
  }

  private answer(failure: unknown, code: DevicePinResponse): void {
    const error = describeError(failure);
    const says = (...codes: string[]) =>
      codes.some((each) => each === error.code || each === error.message);
    const message = `getSignInStatus: error message: ${error.message}`;
    if (says(POLL_ERROR.SLOW_DOWN)) this.interval += SLOWER;
    // The viewer may confirm the code while the television has no network, or the server is in trouble or restarts
    // behind its gateway.
    const mayPass = !endsSignIn(failure);
    if (mayPass || says(POLL_ERROR.SLOW_DOWN, POLL_ERROR.PENDING)) {
      this.wait(code);
      log_debug(`${message}, continue polling same request`);
      return;
    }
    if (says(POLL_ERROR.DENIED, POLL_ERROR.EXPIRED)) {
      log_info(`${message}, starting plugin from beginning`, { error });
      // A denial of the first request does not come from the viewer: without a pause, a server that refuses everybody
      // would be asked without end.
      if (this.questions > 1) this.options.onRefused();
      else this.pollTimer = setTimeout(this.options.onRefused, FIRST_RETRY);
    } else if (!this.expiryTimer) this.wait(code);
    log_error(message);
  }

  private wait(code: DevicePinResponse): void {
    clearTimeout(this.pollTimer);
    this.pollTimer = after(this.interval, () => void this.getSignInStatus(code));
  }
}

function toCode(response: unknown): DevicePinResponse {
  const given = isRecord(response) ? response : {};
  const text = (name: string) => textFrom(given[name]);
  const [device_code, user_code] = [text("device_code"), text("user_code")];
  if (!device_code || !user_code) throw new Error("The authorization server gives no code");
  return {
    device_code,
    user_code,
    verification_uri: text("verification_uri") ?? "",
    verification_uri_complete: text("verification_uri_complete"),
    verification_uri_with_user_code: text("verification_uri_with_user_code"),
    expires_in: toNumber(given.expires_in),
    interval: toNumber(given.interval),
  };
}
