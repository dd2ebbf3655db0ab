/**
 * Describes what a provider has to work with: app data and storage operations shared by all
 * requests, and two callbacks that answer a single one.
 */
type StorageOperation = (...parameters: never[]) => Promise<unknown>;

/** Gives providers access to the app's data and storage. */
export interface NativeBridge {
  appData: Record<string, unknown>;
  getSessionStoreItem: StorageOperation;
  setSessionStoreItem: StorageOperation;
  getAllSessionItems: StorageOperation;
  getLocalStoreItem: StorageOperation;
  setLocalStoreItem: StorageOperation;
}

export interface ProviderBridge extends NativeBridge {
  sendResponse(feed: unknown): void;
  throwError(failure: unknown): void;
}
