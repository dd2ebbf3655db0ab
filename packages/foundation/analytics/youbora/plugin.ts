/*
 * Turns the app's events into calls on the vendor's plugin object. Initialization loads the
 * library and creates that object, and each event waits for it before reading the user, the app
 * name and the active entry. The instance remembers what it last reported, so options are sent
 * only when a fact differs. Events also start the session once, and attach or remove the adapter
 * that observes the page's player.
 */
import { getPagePlayer } from "@sunvale/host/pagePlayer";
import { withoutQuery } from "../../http/urls";
import { createLoggerService } from "../../logging/logFunctions";
import { ContextKeysManager } from "../../storage/contextKeysManager";
import { toStoredText } from "../../storage/storedText";
import { isEmpty } from "../../values/isEmpty";
import { memberOf } from "../../values/memberOf";
import { ANALYTICS_LAUNCH_EVENTS, GENERAL_EVENT, PLAYBACK_EVENT } from "../events";
import { getActivePlayerManager } from "../playerPort";
import {
  loadVendorLibrary,
  type VendorAdapter,
  type VendorLibrary,
  type VendorPlugin,
} from "./vendor";

const { log_verbose, log_warning, log_error } = createLoggerService({
  category: "plugin",
  subsystem: "orvo-analytics-plugin-youbora",
});

const APP_NAME_KEY = "kestova.v2.app_name";

/**
 * Keyed by the platform in the event's parameters. A platform without a row adds no device
 * options, because spreading undefined adds nothing.
 */
const DEVICE_INFO: Record<string, Record<string, string>> = {
  samsung_tv: { "device.name": "Samsung TV", "device.code": "Samsung_STV" },
  lg_tv: { "device.name": "LG TV", "device.code": "LG_STV" },
};

type Parameters = Readonly<Record<string, unknown>>;

export interface YouboraConfiguration {
  account_code?: string;
  /** The context key that holds the id of the viewer who is signed in. */
  user_identity_storage_key?: string;
}

/**
 * Null stands for a missing key as well as for an empty value. Everything else becomes text, which
 * lets `sendEvent` compare results with `!==`.
 */
async function readText(key: string | undefined): Promise<string | null> {
  const value = key ? await ContextKeysManager.instance.getKey(key) : null;
  return isEmpty(value) ? null : toStoredText(value);
}

/**
 * Reports to a video-analytics service what is watched, by whom and on which device. The service's own adapter
 * observes the player.
 */
export class YouboraAnalyticsPlugin {
  config: YouboraConfiguration | null = null;
  plugin: VendorPlugin | null = null;
  player: unknown = null;
  /**
   * The last reported facts. They start as null, so an app name or user that is missing from the
   * start is not reported.
   */
  app: string | null = null;
  user: string | null = null;
  guid: unknown = null;
  session = false;

  private library: VendorLibrary | null = null;
  /**
   * Already resolved at first, so an event before `initialize` does not hang: it finds no plugin
   * and returns.
   */
  private ready: Promise<void> = Promise.resolve();

  constructor(private readonly loadLibrary = loadVendorLibrary) {}

  initialize(config: YouboraConfiguration | null | undefined): Promise<void> {
    this.config = config ?? null;
    // The promise is stored before loading ends, so that events sent meanwhile wait for it instead
    // of being dropped.
    this.ready = this.createVendorPlugin(config?.account_code);
    return this.ready;
  }

  private async createVendorPlugin(accountCode: string | undefined): Promise<void> {
    const { config } = this;
    if (!accountCode) {
      log_warning("initialize: account_code is not specified, skipping");
      return;
    }
    // A failure is logged and not thrown, so `ready` still resolves. After a failed first attempt
    // the fields stay null and later events return early.
    try {
      const library = await this.loadLibrary();
      library.Log.logLevel = library.Log.Level.VERBOSE;
      this.plugin = new library.Plugin({ accountCode, enabled: true });
      this.library = library;
      log_verbose("Successfully initialized", { config });
    } catch (error) {
      log_error("Initialization failed", { error, config });
    }
  }

  getUserID(): Promise<string | null> {
    return readText(this.config?.user_identity_storage_key);
  }

  getAppName(): Promise<string | null> {
    return readText(APP_NAME_KEY);
  }

  async sendEvent(name: string, parameters: Parameters = {}): Promise<void> {
    await this.ready;
    // Local copies keep one event on the same pair across the awaits below.
    const { plugin, library } = this;
    if (!plugin || !library) return;
    // Read before the storage is awaited, so it is the player at the time of the event and not a
    // later one.
    const player = getPagePlayer();
    const userId = await this.getUserID();
    const app = await this.getAppName();
    const activePlayer = getActivePlayerManager()?.getActivePlayer();
    const entry = activePlayer?.getEntry();
    const configuration = activePlayer?.getPluginConfiguration();
    log_verbose(`Sent ${name} event`, { parameters, userId, app, entry, configuration });

    // From here on nothing is awaited. Each field is set together with its comparison, so two
    // overlapping events cannot both report the same change.
    if (app !== this.app) {
      this.app = app;
      this.setOptions("app", plugin, appOptions(app, parameters));
    }
    // A viewer who signs out is reported too: the id goes from `u1` to null, which differs.
    if (userId !== this.user) {
      this.user = userId;
      this.setOptions("user", plugin, { "user.name": userId });
    }
    if (!this.session) {
      this.session = true;
      plugin.infinity.andBeyond();
      log_verbose("Session started");
    }
    const guid = memberOf(entry?.extensions, "guid");
    // Without a guid the last title stays, so events outside of playback do not clear it.
    if (guid && guid !== this.guid) {
      this.guid = guid;
      this.setOptions("content", plugin, { "content.title": guid });
    }
    if (name === GENERAL_EVENT.player_closed) {
      // Forgetting the player lets the next event that finds one attach a new adapter.
      this.player = null;
      plugin.removeAdapter();
    } else if (player && (!this.player || name === PLAYBACK_EVENT.load_video)) {
      // Reached when no player is held or when a video is loaded. Other events, such as a pause,
      // keep the adapter.
      this.player = player;
      // Only the boolean counts: the text "true" selects Shaka.
      const isLegacy = configuration?.use_legacy_player === true;
      const Adapter = library.adapters[isLegacy ? "Videojs" : "Shaka"];
      plugin.setAdapter(hideSignature(new Adapter(player)));
      log_verbose("Set plugin adapter");
    }
  }

  /**
   * The subject serves only the log, which gets the names of the options and not their values.
   */
  private setOptions(subject: string, plugin: VendorPlugin, options: Record<string, unknown>) {
    plugin.setOptions(options);
    log_verbose(`Set ${subject} metadata`, { options: Object.keys(options) });
  }
}

/** Removes the query of the film's address: with a signed query anybody could play the film. */
function hideSignature(adapter: VendorAdapter): VendorAdapter {
  // Taken before the method is replaced on the same object, because the replacement would
  // otherwise call itself. Binding keeps the adapter as its `this`.
  const getResource = adapter.getResource.bind(adapter);
  return Object.assign(adapter, { getResource: () => withoutQuery(getResource() ?? "") });
}

/**
 * A version name of "2.0" and a build of "7" give "2.0 (7)".
 */
function appOptions(app: string | null, parameters: Parameters): Record<string, unknown> {
  const { VERSION_NAME, BUILD_VERSION, ORVO_PLATFORM } = ANALYTICS_LAUNCH_EVENTS;
  return {
    "app.name": app,
    "app.releaseVersion": `${parameters[VERSION_NAME]} (${parameters[BUILD_VERSION]})`,
    ...DEVICE_INFO[String(parameters[ORVO_PLATFORM])],
  };
}

export const youboraAnalytics = new YouboraAnalyticsPlugin();
