import { withGlint } from "./GlintProvider";
import { useGlint } from "./glintContext";
import { addSink, removeSink } from "./glintCore";
import { GlintLogLevel } from "./levels";
import { createLoggerService } from "./logFunctions";
import { Logger } from "./logger";
import { MockLogger } from "./mockLogger";

const library = {
  Logger,
  GlintLogLevel,
  createLoggerService,
  addSink,
  removeSink,
  useGlint,
  withGlint,
};

/** The logging library for plugins; without one, a logger that drops everything. */
export function getGlint(): typeof library;
export function getGlint(glint: typeof library | null): Pick<typeof library, "Logger">;
/**
 * The default replaces only an omitted or undefined argument; null goes on to the fallback.
 */
export function getGlint(glint: typeof library | null = library) {
  if (glint) return glint;
  console.trace(
    "The logging library is missing: add it to the app as a direct dependency or through the Orvo platform",
  );
  // This `withGlint` returns the component unchanged, so it gets no provider and no `glint` prop.
  return { Logger: MockLogger, withGlint: <Given>(component: Given) => component };
}
