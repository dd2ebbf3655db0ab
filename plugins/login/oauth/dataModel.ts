import type { LayoutScreen } from "@sunvale/config/formats";
import { createQueue } from "@sunvale/foundation/events/queue";
import { asStoredText } from "@sunvale/foundation/storage/storedText";
import { asText } from "@sunvale/foundation/values/text";
import { createUUID } from "@sunvale/foundation/values/uuid";
import type { PlayerId } from "../../player/core/model";
import { playerManager } from "../../player/core/playerManager";
import { forgetLeft } from "../../player/core/playNext/playNext";
import { noticeSignOut } from "../../plugin-utils/signOutPort";
import { AuthDataKeys } from "../authDataKeys";
import { log_debug, log_info, log_warning } from "../logger";
import * as storage from "../loginStorage";
import type { EndPointData } from "./endPointData";
import { deleteAccount } from "./endSignIn";

interface SignIn {
  endPointData: EndPointData;
  namespace: string;
  deviceId?: string;
  authProvider?: string;
  /** What the viewer wants to open. */
  payload?: unknown;
  /** The screen of the layout that asks for the sign-in. */
  river?: LayoutScreen | null;
}

/**
 * Login data is stored under many keys. Operations that change them run one after the other, or signing out would
 * leave values that another operation still writes. Tokens and their date are read in the same queue, so that they
 * belong together.
 */
const inTurn = createQueue();

/**
 * The id of the viewer who signed out last, their film, which may still play in a phone's video modal, and the time by
 * `performance.now`.
 */
let last: { viewer?: string; film?: PlayerId | null; signedOutAt: number } = {
  signedOutAt: 0,
};

/**
 * One sign-in and its stored login data. Tokens are read from the storage at each use, since other models renew them
 * too.
 */
export class OAuthDataModel {
  readonly endPointData: EndPointData;
  readonly namespace: string;
  readonly deviceId: string | undefined;
  readonly authProvider: string | undefined;
  readonly payload: unknown;
  readonly river: LayoutScreen | null | undefined;
  /** Whether the viewer who has signed in here is the one who was signed in before. */
  isOfLastViewer = false;
  /** The code of a sign-in that the viewer has left, while they may still confirm it. */
  leftCode: string | undefined;

  constructor(signIn: SignIn) {
    this.endPointData = signIn.endPointData;
    this.namespace = signIn.namespace;
    this.deviceId = signIn.deviceId;
    this.authProvider = signIn.authProvider;
    this.payload = signIn.payload;
    this.river = signIn.river;
  }

  /** The device keeps its identifier until the viewer signs out. */
  static generateDeviceId(namespace: string): Promise<string> {
    return inTurn(async () => {
      const known = await storage.getDeviceIdForContext(namespace);
      if (known) return known;
      const deviceId = createUUID();
      await storage.saveValueToStorage(AuthDataKeys.deviceId, deviceId, namespace);
      return deviceId;
    });
  }

  /** For a screen that signs the viewer in. */
  static async dataModelWithData(
    signIn: Pick<SignIn, "endPointData" | "namespace" | "payload" | "river">,
  ): Promise<OAuthDataModel> {
    const { namespace, river } = signIn;
    await inTurn(() => storage.migrateLegacyStorage(namespace));
    if (!river?.data) throw new Error("The sign-in has no screen in the layout");
    const authProvider = asText(river.data.auth_provider);
    const deviceId = await OAuthDataModel.generateDeviceId(namespace);
    const leftCode = await storage.getDeviceCode(namespace);
    const model = await start("dataModelWithData", { ...signIn, deviceId, authProvider });
    model.leftCode = leftCode;
    return model;
  }

  /** For all other callers; undefined before the first sign-in. */
  static async dataModelFromStoredData(): Promise<OAuthDataModel | undefined> {
    const namespace = await storage.getStoredNamespace();
    await inTurn(() => storage.migrateLegacyStorage(namespace));
    const [endPointData, authProvider, deviceId] = await Promise.all([
      storage.getEndPointData(namespace),
      storage.getAuthProviderData(namespace),
      storage.getDeviceIdForContext(namespace),
    ]);
    if (endPointData) {
      return start("dataModelFromStoredData", { endPointData, namespace, deviceId, authProvider });
    }
    log_warning("dataModelFromStoredData: can not create data model from the empty endPointData", {
      namespace,
    });
  }

  /** Saves nothing when the viewer has signed in meanwhile: the code's lifetime would replace that of their tokens. */
  saveDevicePinResponseData(response: Record<string, unknown>): Promise<void> {
    return inTurn(async () => {
      if (await this.getAccessToken()) return;
      await storage.saveDevicePinResponseToStorage(response, this.namespace);
    });
  }

  removeDevicePinData(): Promise<void> {
    return storage.removeDevicePinDataFromStorage(this.namespace);
  }

  /**
   * Saves login data. Tokens that were obtained with a refresh token are dropped when that token is not the stored
   * one any more.
   */
  saveLoginData(data: Record<string, unknown>, refreshToken?: string): Promise<void> {
    const { namespace, authProvider, endPointData } = this;
    return inTurn(async () => {
      if (refreshToken) await this.requireRefreshToken(refreshToken);
      await storage.saveOverrideNamespaceToOriginalNamespace(namespace);
      await storage.saveLoginDataToStorage(data, authProvider, endPointData.toObject(), namespace);
      if (!refreshToken) this.welcome(data.sub);
    });
  }

  /**
   * Unless the last viewer has come back, closes their film if it still plays, and forgets the episode that they left
   * for the next one: the new viewer may have another position in both.
   */
  private welcome(viewer: unknown): void {
    this.isOfLastViewer = last.viewer !== undefined && asStoredText(viewer) === last.viewer;
    if (this.isOfLastViewer) return;
    forgetLeft(last.signedOutAt);
    if (last.film && playerManager.activePlayerId === last.film) playerManager.close();
  }

  /** Fails when this refresh token is not the stored one any more, because the viewer has signed out. */
  async requireRefreshToken(token: string): Promise<void> {
    const stored = await storage.getRefreshToken(this.namespace);
    if (stored !== token) throw new Error("The viewer has signed out meanwhile");
  }

  removeAllLoginData(): Promise<void> {
    return inTurn(async () => {
      if (await this.getAccessToken()) {
        const viewer = await storage.getViewerId(this.namespace);
        last = { viewer, film: playerManager.activePlayerId, signedOutAt: performance.now() };
      }
      await storage.removeAllLoginDataFromStorage(this.namespace);
      await noticeSignOut();
      if (await this.getAccessToken()) throw new Error("The device has not removed the tokens");
    });
  }

  isValidPluginWithAuthProvider(name: string | undefined): boolean {
    return this.authProvider === name;
  }

  async getDevicePinData() {
    const { deviceSource, clientId, scope } = this.endPointData;
    const { payload: entry, river, deviceId } = this;
    return { deviceSource, clientId, scope, entry, river, deviceId };
  }

  async getDeviceTokenData() {
    const { tokenSource, clientId } = this.endPointData;
    const { payload: entry, river, deviceId } = this;
    return { tokenSource, clientId, deviceId, entry, river };
  }

  async getRefreshData() {
    const { refreshSource, clientId } = this.endPointData;
    const [refresh_date_unix_timestamp, expires_in, refresh_token] = await inTurn(() =>
      Promise.all([
        storage.getRefreshDateUnixTimestamp(this.namespace),
        storage.getLifetime(this.namespace),
        storage.getRefreshToken(this.namespace),
      ]),
    );
    return { refresh_date_unix_timestamp, expires_in, refresh_token, refreshSource, clientId };
  }

  async getLogoutData() {
    const { logoutSource, clientId } = this.endPointData;
    return { logoutSource, clientId, access_token: await this.getAccessToken() };
  }

  getDeleteAccountData() {
    return this.endPointData.deleteAccountSource;
  }

  getAccessToken(): Promise<string | undefined> {
    return storage.getAccessTokenData(this.namespace);
  }

  getDeviceId(): string | undefined {
    return this.deviceId;
  }

  canDeleteAccount(): boolean {
    const isConfigured = Boolean(this.getDeleteAccountData()?.source);
    log_debug(
      isConfigured
        ? "canDeleteAccount: Account can be deleted"
        : "canDeleteAccount: account can not be deleted, no endpoint source availible, check orvo configuration",
    );
    return isConfigured;
  }

  async deleteAccount(): Promise<void> {
    if (!this.canDeleteAccount()) {
      log_info("deleteAccount: Can't delete account");
      return;
    }
    log_info("deleteAccount: Starting account deletion", { source: this.getDeleteAccountData() });
    await deleteAccount(this);
    await this.removeAllLoginData();
    log_info("deleteAccount: Account deletion successfully completed");
  }
}

/** Removes the code of an earlier, unfinished sign-in. */
async function start(name: string, signIn: SignIn): Promise<OAuthDataModel> {
  const { namespace, deviceId, authProvider } = signIn;
  log_debug(`${name}: model was created`, { namespace, deviceId, authProvider });
  const model = new OAuthDataModel(signIn);
  await model.removeDevicePinData();
  return model;
}
