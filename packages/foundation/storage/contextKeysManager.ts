import type { Logger } from "../logging/logger";
import { utilsLogger } from "../logging/loggers";
import { messageOf } from "../values/messageOf";
import { isNotNil } from "../values/nil";
import {
  buildNamespaceKey,
  type ContextKeyRef,
  getNamespaceAndKey,
  type KeyAddress,
  keyIsValid,
} from "./contextKeyAddress";
import { localStorage, secureStorage, sessionStorage } from "./storage";

export const REFERENCE_NAMESPACE = "kestova.v2.references";
export const NOTHING = null;

/** Where a key is saved: for the session, for later starts as well, or in the keychain. */
export const StorageLevel = { default: 0, persisted: 1, secure: 2 } as const;
/** The store to which a reference points, by its number. */
export const StorageType = { session: 0, local: 1, secure: 2 } as const;

interface Store {
  getItem(key: string, namespace?: string): Promise<unknown>;
  setItem(key: string, value: unknown, namespace?: string): Promise<unknown>;
  removeItem(key: string, namespace?: string): Promise<unknown>;
}

interface Parts {
  logger: Logger;
  sessionStorage: Store;
  localStorage: Store;
  secureStorage: Store;
  referenceStorage: Store;
}

export interface KeyToSet {
  key: ContextKeyRef;
  value: unknown;
  storageLevel?: number;
}

type ParsedKey = ({ isValid: true } & KeyAddress) | { isValid: false };

export const savingResultIsSuccess = (answer: unknown): boolean => answer === true;

/**
 * Named values that the parts of the app share. Each is in one of three stores, and a reference in the session
 * storage says in which one. If a store fails, the error is logged and the caller gets no exception.
 */
export class ContextKeysManager {
  private static shared: ContextKeysManager | undefined;

  static get instance(): ContextKeysManager {
    ContextKeysManager.shared ??= new ContextKeysManager();
    return ContextKeysManager.shared;
  }

  readonly logger: Logger;
  readonly sessionStorage: Store;
  readonly localStorage: Store;
  readonly secureStorage: Store;
  readonly referenceStorage: Store;
  /** The stores in the order of their levels, in which they are also searched. */
  private readonly stores: readonly [session: Store, local: Store, secure: Store];

  constructor(parts: Partial<Parts> = {}) {
    this.logger = parts.logger ?? utilsLogger.addSubsystem("ContextKeysManager");
    this.referenceStorage = parts.referenceStorage ?? sessionStorage;
    this.sessionStorage = parts.sessionStorage ?? sessionStorage;
    this.localStorage = parts.localStorage ?? localStorage;
    this.secureStorage = parts.secureStorage ?? secureStorage;
    this.stores = [this.sessionStorage, this.localStorage, this.secureStorage];
  }

  parseKey(address: ContextKeyRef): ParsedKey {
    const parsed = getNamespaceAndKey(address);
    if (keyIsValid(parsed)) {
      return { isValid: true, namespace: String(parsed.namespace), key: String(parsed.key) };
    }
    this.logger.warning({
      message: "Provided key is not valid - expecing an object with namespace and key properties",
      data: { key: address },
    });
    return { isValid: false };
  }

  async getKey(address: ContextKeyRef): Promise<unknown> {
    const parsed = this.parseKey(address);
    if (!parsed.isValid) return NOTHING;
    const { key, namespace } = parsed;
    const referred = await this.getKeyByReference(key, namespace);
    if (isNotNil(referred)) return referred;
    const search = async () => {
      for (const store of this.stores) {
        const value = await store.getItem(key, namespace);
        if (isNotNil(value)) return value;
      }
      return NOTHING;
    };
    return this.attempt(search, NOTHING, { key: address });
  }

  getKeys<Ref extends ContextKeyRef>(addresses: readonly Ref[]): Promise<Map<Ref, unknown>> {
    return answerEach(addresses, (address) => [address, this.getKey(address)]);
  }

  async setKey({ key: address, value, storageLevel = 0 }: KeyToSet): Promise<boolean> {
    const parsed = this.parseKey(address);
    if (!parsed.isValid) return false;
    const { key, namespace } = parsed;
    const store = this.stores[storageLevel] ?? this.stores[StorageType.session];
    const save = async () => savingResultIsSuccess(await store.setItem(key, value, namespace));
    const [isSaved] = await Promise.all([
      this.attempt(save, false, { key: address, storageLevel }),
      this.setReferenceForKey(key, namespace, storageLevel),
    ]);
    return isSaved;
  }

  setKeys(keys: readonly KeyToSet[]): Promise<Map<ContextKeyRef, boolean>> {
    return answerEach(keys, (toSet) => [toSet.key, this.setKey(toSet)]);
  }

  async removeKey(address: ContextKeyRef): Promise<boolean> {
    const parsed = this.parseKey(address);
    if (!parsed.isValid) return false;
    const { key, namespace } = parsed;
    const remove = async () => {
      const removals = [
        ...this.stores.map((store) => store.removeItem(key, namespace)),
        this.removeReference(key, namespace),
      ];
      // Waits for all removals before it reports a failure, so that the other keys are removed in any case.
      await Promise.allSettled(removals);
      await Promise.all(removals);
      return true;
    };
    return this.attempt(remove, false, { key: address });
  }

  removeKeys<Ref extends ContextKeyRef>(addresses: readonly Ref[]): Promise<Map<Ref, boolean>> {
    return answerEach(addresses, (address) => [address, this.removeKey(address)]);
  }

  getKeyByReference(key: string, namespace: string): Promise<unknown> {
    const read = async () => {
      const reference = buildNamespaceKey(key, namespace);
      const type = await this.referenceStorage.getItem(reference, REFERENCE_NAMESPACE);
      const store = typeof type === "number" ? this.stores[type] : undefined;
      return (await store?.getItem(key, namespace)) ?? NOTHING;
    };
    return this.attempt(read, NOTHING, { key, namespace });
  }

  setReferenceForKey(key: string, namespace: string, storageLevel: number): Promise<boolean> {
    const data = { key, namespace, storageLevel };
    const save = async () => {
      const reference = buildNamespaceKey(key, namespace);
      const answer = await this.referenceStorage.setItem(
        reference,
        storageLevel,
        REFERENCE_NAMESPACE,
      );
      if (savingResultIsSuccess(answer)) return true;
      this.logger.warning({
        message: "While saving reference - reference storage return non expected value: true",
        data,
      });
      return false;
    };
    return this.attempt(save, false, data);
  }

  removeReferenceForKey(key: string, namespace: string): Promise<boolean> {
    const remove = async () => {
      await this.removeReference(key, namespace);
      return true;
    };
    return this.attempt(remove, false, { key, namespace });
  }

  private removeReference(key: string, namespace: string): Promise<unknown> {
    return this.referenceStorage.removeItem(buildNamespaceKey(key, namespace), REFERENCE_NAMESPACE);
  }

  private async attempt<Result>(
    run: () => Promise<Result>,
    fallback: Result,
    data: object,
  ): Promise<Result> {
    try {
      return await run();
    } catch (failure) {
      const message = messageOf(failure);
      this.logger.warning({ message, data });
      return fallback;
    }
  }
}

/** Runs one operation for each item, all at the same time. */
async function answerEach<Item, Ref, Result>(
  items: readonly Item[],
  run: (item: Item) => [Ref, Promise<Result>],
): Promise<Map<Ref, Result>> {
  const answers = items.map(run).map(async ([ref, answer]) => [ref, await answer] as const);
  return new Map(await Promise.all(answers));
}
