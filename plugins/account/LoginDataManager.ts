import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import type { LoginDataModel, LoginDataModels, OfferedLoginProtocol } from "./loginModels";
import { readStoredLogin } from "./storedLogin";

/** The logins that the account screen offers, and the one through which the viewer is signed in. */
export class LoginDataManager {
  readonly loginDataModelContainer: LoginDataModels;
  logginedInScreenId: string | null = null;

  constructor({ loginDataModelContainer }: { loginDataModelContainer: LoginDataModels }) {
    this.loginDataModelContainer = loginDataModelContainer;
  }

  setLogginedInScreenId(screenId: string | null): void {
    this.logginedInScreenId = screenId;
  }

  getLoginProtocolByScreenId(screenId: string | null): OfferedLoginProtocol | null {
    return this.getModel(screenId)?.loginProtocol ?? null;
  }

  getPluginByScreenId(screenId: string | null): PluginRecord | null {
    return this.getModel(screenId)?.plugin ?? null;
  }

  getScreenIds(): string[] {
    return [...this.loginDataModelContainer.keys()];
  }

  getRiversCount(): number {
    return this.loginDataModelContainer.size;
  }

  getLoggedInPluginProtocol(): OfferedLoginProtocol | null {
    return this.getLoginProtocolByScreenId(this.logginedInScreenId);
  }

  getLoggedInDataModel(): LoginDataModel | null {
    return this.getModel(this.logginedInScreenId);
  }

  getLoginDataModelButton1(): LoginDataModel | undefined {
    return [...this.loginDataModelContainer.values()][0];
  }

  getLoginDataModelButton2(): LoginDataModel | undefined {
    return [...this.loginDataModelContainer.values()][1];
  }

  /** Reads again what the login plugins have stored, since a refresh or a sign-out changes it. */
  async readStoredLogins(): Promise<void> {
    for (const [screenId, model] of this.loginDataModelContainer) {
      const stored = await readStoredLogin(model.keysModel);
      this.loginDataModelContainer.set(screenId, { ...model, ...stored });
    }
  }

  private getModel(screenId: string | null): LoginDataModel | null {
    return (screenId && this.loginDataModelContainer.get(screenId)) || null;
  }
}
