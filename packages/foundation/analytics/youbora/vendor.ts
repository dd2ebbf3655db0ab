type Options = Record<string, unknown>;

/** What the app uses of the vendor's plugin object. */
export interface VendorPlugin {
  setOptions(options: Options): void;
  readonly infinity: { andBeyond(): void };
  setAdapter(adapter: VendorAdapter): void;
  getAdapter(): VendorAdapter | null;
  /** Ends the film that the adapter observes. */
  removeAdapter(): void;
}

export interface VendorAdapter {
  /** The address that the player plays. */
  getResource(): string | null | undefined;
}

type Adapter = new (player: unknown) => VendorAdapter;

export interface VendorLibrary {
  readonly Log: { logLevel: number; readonly Level: { readonly VERBOSE: number } };
  readonly Plugin: new (options: Options) => VendorPlugin;
  readonly adapters: { readonly Videojs: Adapter; readonly Shaka: Adapter };
}

/** Loaded only by apps that have an account there. The adapters register themselves with the library. */
export async function loadVendorLibrary(): Promise<VendorLibrary> {
  const { default: library } = await import("youboralib");
  await Promise.all([import("youbora-adapter-shaka"), import("youbora-adapter-videojs")]);
  return library;
}
