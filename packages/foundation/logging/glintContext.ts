import { createContext, useContext } from "react";
import type { Sink } from "./glintCore";
import type { LoggerService } from "./logFunctions";

export type PinHandler = (answer: { pin: string | null }) => unknown;

interface SinkRequest {
  pin?: string | null;
  sinkName?: string;
  sink?: Sink | null;
}

export interface GlintContextValue extends LoggerService {
  /** The level from which log entries are shown on the screen. */
  logLevel: string | null | undefined;
  enableToast(): void;
  disableToast(): void;
  overrideLogLevel(level: string | null | undefined): void;
  enablePrompt(message: string, handler?: PinHandler): void;
  disablePrompt(): void;
  /** Adds the given sink, or the remote one that the PIN opens; without either, asks for the PIN. */
  addRemoteSink(request?: SinkRequest): Promise<void>;
  removeGlintSink(name?: string): void;
}

const nothing = () => {};

export const GlintContext = createContext<GlintContextValue>({
  logLevel: null,
  enableToast: nothing,
  disableToast: nothing,
  overrideLogLevel: nothing,
  enablePrompt: nothing,
  disablePrompt: nothing,
  addRemoteSink: async () => {},
  removeGlintSink: nothing,
  log_verbose: nothing,
  log_debug: nothing,
  log_info: nothing,
  log_error: nothing,
  log_warning: nothing,
});

export const useGlint = (): GlintContextValue => useContext(GlintContext);
