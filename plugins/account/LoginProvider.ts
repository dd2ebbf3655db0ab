import type { ConfigurationValues } from "@sunvale/config/formats";
import { createQueue } from "@sunvale/foundation/events/queue";
import { within } from "@sunvale/foundation/events/timeLimit";
import { describeError } from "../plugin-utils/failures";
import { LoginDataManager } from "./LoginDataManager";
import { log_debug, log_error, log_warning } from "./loggers";
import { getLoginData, type LoginDataModel, type LoginSources } from "./loginModels";

const TWO_LOGINS = `checkLoginStatus: Critical error, was found two plugins that user logged in. Will be used first.
               Plugin must provide only one plugin to login. Please contact plugin developer.`;

/** Milliseconds for which the account screen waits until a server has renewed the tokens, which may take longer. */
const PATIENCE = 5000;

/** Finds the login plugin that the viewer is signed in with, and signs them out there. */
export class LoginProvider {
  private static instance: LoginProvider | undefined;

  static getInstance(): LoginProvider {
    LoginProvider.instance ??= new LoginProvider();
    return LoginProvider.instance;
  }

  private manager = new LoginDataManager({ loginDataModelContainer: new Map() });
  /** Preparations run one after the other, so that the latest one decides what is stored here. */
  private readonly inTurn = createQueue();
  private preparations = 0;

  prepareProvider(sources: LoginSources): Promise<void> {
    this.preparations += 1;
    const own = this.preparations;
    return this.inTurn(async () => {
      // A later preparation has replaced this one.
      if (own !== this.preparations) return;
      const loginDataModelContainer = await getLoginData(sources);
      if (loginDataModelContainer.size === 0) {
        throw new Error(
          "prepareProvider: No plugins found, at least one plugin must be added to the screen, check general plugin configuration",
        );
      }
      const { logginedInScreenId } = this.manager;
      this.manager = new LoginDataManager({ loginDataModelContainer });
      this.manager.setLogginedInScreenId(logginedInScreenId);
      await this.checkLoginStatus();
      log_debug(
        `prepareProvider: found ${this.manager.getRiversCount()} plugins, currentLoggedInScreenId: ${logginedInScreenId}`,
      );
    });
  }

  async checkLoginStatus(): Promise<void> {
    try {
      const screenId = (await this.findLoggedInScreenId()) ?? this.checkLegacyLoggedInScreenId();
      this.manager.setLogginedInScreenId(screenId);
      if (!screenId) log_debug("checkLoginStatus: User is not logged in, in any plugins");
    } catch (error) {
      warnOfStatus(error);
    }
  }

  private async findLoggedInScreenId(): Promise<string | null> {
    let found: string | null = null;
    for (const screenId of this.manager.getScreenIds()) {
      if (!(await this.renewLogin(screenId))) continue;
      if (found) {
        log_error(TWO_LOGINS);
        continue;
      }
      found = screenId;
      const id = this.manager.getPluginByScreenId(screenId)?.identifier;
      log_debug(`checkLoginStatus: User is logged in plugin with id: ${id}`);
    }
    log_debug("checkLoginStatus:");
    return found;
  }

  /**
   * Whether the viewer is signed in there once their tokens are renewed: a server that refuses them ends the
   * sign-in, one that cannot be reached does not.
   */
  private async renewLogin(screenId: string): Promise<boolean> {
    const protocol = this.manager.getLoginProtocolByScreenId(screenId);
    if (!(await protocol?.isLoggedIn?.())) return false;
    try {
      await within(PATIENCE, Promise.resolve(protocol?.refresh?.()));
      return true;
    } catch (error) {
      warnOfStatus(error);
      await this.manager.readStoredLogins();
      return Boolean(await protocol?.isLoggedIn?.());
    }
  }

  /** For plugins without `isLoggedIn`: the viewer counts as signed in where a token is stored. */
  checkLegacyLoggedInScreenId(): string | null {
    const models = [this.getLoginDataModelButton1(), this.getLoginDataModelButton2()];
    return models.find((model) => model?.token && model.river)?.river?.id ?? null;
  }

  async isLoggedIn(): Promise<boolean> {
    return Boolean(
      this.manager.getLoggedInPluginProtocol() ||
        this.getLoginDataModelButton1()?.token ||
        this.getLoginDataModelButton2()?.token,
    );
  }

  async refresh(): Promise<void> {
    if (await this.perform("refresh")) log_debug("refresh: Refresh success");
  }

  async logout(): Promise<void> {
    if (!(await this.perform("logout"))) return;
    log_debug("logout: Logout completed");
    this.manager.setLogginedInScreenId(null);
  }

  async deleteAccount(): Promise<void> {
    if (!(await this.perform("deleteAccount"))) return;
    log_debug("deleteAccount: Account successfully deleted");
    this.manager.setLogginedInScreenId(null);
  }

  /** Does nothing when the plugin that the viewer is signed in with has no protocol. */
  private async perform(operation: "refresh" | "logout" | "deleteAccount"): Promise<boolean> {
    const protocol = this.manager.getLoggedInPluginProtocol();
    await protocol?.[operation]?.();
    return protocol !== null;
  }

  getLoggedInDataModel(): LoginDataModel | null {
    return this.manager.getLoggedInDataModel();
  }

  getLoginDataModelButton1(): LoginDataModel | undefined {
    return this.manager.getLoginDataModelButton1();
  }

  getLoginDataModelButton2(): LoginDataModel | undefined {
    return this.manager.getLoginDataModelButton2();
  }

  isDeleteAccountButtonEnabled(styles: ConfigurationValues | null | undefined): boolean {
    if (styles?.force_delete_account_button_hidden) return false;
    const protocol = this.manager.getLoggedInPluginProtocol();
    return Boolean(protocol?.deleteAccount && protocol.canDeleteAccount?.());
  }
}

const warnOfStatus = (error: unknown) => {
  const failure = describeError(error);
  log_warning(`checkLoginStatus: Failed with error ${failure.message}`, { error: failure });
};
