import { emit, type GlintEvent, sanitize, sendEvent } from "./glintCore";
import { GlintLogLevel, type LogLevel } from "./levels";

export interface LogRecord {
  message?: string;
  data?: unknown;
  exception?: unknown;
  /** Set for frequent records, which are not sent off the device, and which a built app drops. */
  localOnly?: boolean;
  jsOnly?: boolean;
  [field: string]: unknown;
}

export type LogMessage = string | LogRecord | Error;

/** Adds the source of each record: a category, and a path to which every child logger adds its name. */
export class Logger {
  static readonly logLevels = GlintLogLevel;
  static readonly mock: boolean = false;

  context: GlintEvent = {};

  constructor(
    readonly category: string,
    readonly subsystem: string,
    readonly parent: Logger | null = null,
  ) {
    this.context = { ...parent?.getContext() };
  }

  /** Works without its logger, so that it can be passed on alone. */
  readonly addSubsystem = (name: string): Logger =>
    new Logger(this.category, `${this.subsystem}/${name}`, this);

  log(message: LogMessage): void {
    this.send(GlintLogLevel.verbose, message);
  }

  debug(message: LogMessage): void {
    this.send(GlintLogLevel.debug, message);
  }

  info(message: LogMessage): void {
    this.send(GlintLogLevel.info, message);
  }

  warning(message: LogMessage): void {
    this.send(GlintLogLevel.warning, message);
  }

  warn(message: LogMessage): void {
    this.warning(message);
  }

  error(message: LogMessage): void {
    this.send(GlintLogLevel.error, message);
  }

  sendAudienceEvent(name: string, data: unknown = null): void {
    sendEvent(name, data);
  }

  /** The logger's own context, combined with the current context of its parents. */
  getContext(): GlintEvent {
    return { ...this.parent?.getContext(), ...this.context };
  }

  addContext(values: unknown): this {
    try {
      const added = typeof values === "object" ? { ...values } : { context: values };
      this.context = { ...this.getContext(), ...sanitize(added) };
    } catch (failure) {
      console.warn("Couldn't sanitize context data", { failure, logger: this });
    }
    return this;
  }

  /** Returns a function that sends events with this logger's names. */
  createEvent(): (name: string, data?: unknown) => void {
    return (name, data) => sendEvent(name, data, this.fields());
  }

  protected send(level: LogLevel, message: LogMessage): void {
    const fields = this.fields();
    if (typeof message === "string") emit(level, { ...fields, message });
    else if (message instanceof Error) {
      emit(level, { ...fields, message: message.message, exception: message });
    } else emit(level, { ...fields, ...message });
  }

  private fields(): GlintEvent {
    return { category: this.category, subsystem: this.subsystem, context: this.context };
  }
}
