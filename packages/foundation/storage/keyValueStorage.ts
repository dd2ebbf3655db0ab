import type { StorageChange, StorageModule, Unsubscribe } from "@sunvale/host/contract";
import { attempt } from "../events/attempt";
import { createReadCache, type ReadCache } from "./readCache";
import { StorageError, type StorageOperation } from "./storageError";
import { fromStoredText, toStoredText } from "./storedText";

export const DEFAULT_NAMESPACE = "kestova.v2";

interface ItemChange {
  key: string;
  namespace: string;
  value: unknown;
}

interface Watch {
  cache: ReadCache;
  listeners: Set<(change: StorageChange) => void>;
}

/**
 * Stores values by key and namespace in one of the host's stores. Its functions also work without the object. Feed
 * requests read the same few keys again and again, so an item is read from the host only once until it changes.
 */
export class KeyValueStorage<Module extends StorageModule> {
  private readonly watches = new WeakMap<StorageModule, Watch>();

  constructor(
    readonly storageName: string,
    protected readonly getModule: () => Module,
  ) {}

  readonly getItem = async (key: string, namespace = DEFAULT_NAMESPACE): Promise<unknown> => {
    const module = this.getModule();
    const text = await this.attempt("reading", namespace, key, () =>
      this.watch(module).cache.read(namespace, key, () => module.getItem(key, namespace)),
    );
    return fromStoredText(text);
  };

  readonly setItem = (key: string, value: unknown, namespace = DEFAULT_NAMESPACE) =>
    this.change("writing", namespace, key, (module) =>
      module.setItem(key, toStoredText(value), namespace),
    );

  readonly removeItem = (key: string, namespace = DEFAULT_NAMESPACE) =>
    this.change("removing", namespace, key, (module) => module.removeItem(key, namespace));

  /** The stored texts of a namespace. */
  readonly getAllItems = async (namespace = DEFAULT_NAMESPACE): Promise<Record<string, string>> => {
    const module = this.getModule();
    return this.attempt("listing", namespace, null, () => module.getAllItems(namespace));
  };

  readonly addListener = (
    { key, namespace = DEFAULT_NAMESPACE }: { key: string; namespace?: string },
    listener: (change: ItemChange) => void,
  ): Unsubscribe => {
    const { listeners } = this.watch(this.getModule());
    const hear = (change: StorageChange) => {
      if (change.key !== key || change.namespace !== namespace) return;
      listener({ key, namespace, value: fromStoredText(change.value) });
    };
    listeners.add(hear);
    return () => {
      listeners.delete(hear);
    };
  };

  protected async attempt<Result>(
    operation: StorageOperation,
    namespace: string,
    key: string | null,
    run: () => Promise<Result>,
  ): Promise<Result> {
    try {
      return await run();
    } catch (cause) {
      throw new StorageError(this.storageName, operation, namespace, key, cause);
    }
  }

  private async change(
    operation: StorageOperation,
    namespace: string,
    key: string,
    run: (module: Module) => Promise<boolean>,
  ): Promise<boolean> {
    const module = this.getModule();
    const { cache } = this.watch(module);
    cache.forget(namespace, key);
    try {
      return await this.attempt(operation, namespace, key, () => run(module));
    } finally {
      // A read during the write may have returned the old value, which must not stay in the cache.
      cache.forget(namespace, key);
    }
  }

  protected watch(module: Module): Watch {
    const known = this.watches.get(module);
    if (known) return known;
    const watch: Watch = { cache: createReadCache(), listeners: new Set() };
    this.watches.set(module, watch);
    module.subscribe((change) => {
      watch.cache.forget(change.namespace, change.key);
      this.tell(watch, change);
    });
    return watch;
  }

  protected tell({ listeners }: Watch, change: StorageChange): void {
    for (const listener of [...listeners]) {
      attempt(`A listener for the stored "${change.key}"`, () => listener(change));
    }
  }
}
