/*
 * Checks what reaches a sink when loggers, their children and the service functions write records.
 * A mock sink is registered before each test and removed afterwards, because the sinks are shared
 * by the whole module. Records go through the real path, with levels and redaction, so the
 * expectations describe what any sink would receive.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { getGlint } from "./glint";
import { addSink, removeSink, type Sink } from "./glintCore";
import { GlintLogLevel, toastLevelToLogLevel } from "./levels";
import { createLoggerService } from "./logFunctions";
import { Logger } from "./logger";
import { getUtilsLogger } from "./loggers";
import { MockLogger } from "./mockLogger";

const sink = vi.fn<Sink>();

beforeEach(() => {
  sink.mockClear();
  addSink("test", sink);
});
afterEach(() => removeSink("test"));

test("says at which level, and from where, a record comes", () => {
  // Taken off its logger on purpose: `addSubsystem` must work without its `this`.
  const { addSubsystem } = new Logger("plugin", "a").addContext({ version: 2 });
  const logger = addSubsystem("b").addSubsystem("c");
  const failure = new Error("gone");

  logger.log("play: started");
  // A field in the record wins over the logger's own, here the subsystem.
  logger.warn({ message: "play: slow", subsystem: "other" });
  // An error can stand in for the message; its text becomes the message and the error itself goes
  // under `exception`.
  logger.warn(failure);
  logger.error(failure);

  const from = { category: "plugin", subsystem: "a/b/c", context: { version: 2 } };
  expect(sink.mock.calls.map(([record]) => record)).toMatchObject([
    { level: 0, event: { ...from, message: "play: started" } },
    { level: 3, event: { ...from, message: "play: slow", subsystem: "other" } },
    { level: 3, event: { ...from, message: "gone", exception: { message: "gone" } } },
    { level: 4, event: { ...from, message: "gone", exception: { message: "gone" } } },
  ]);
});

test("a child's records follow its parent's context from its own next addition on", () => {
  const parent = new Logger("plugin", "a");
  const child = parent.addSubsystem("b");
  parent.addContext({ screen: "home", token: "s3cret" });

  // `getContext` looks at the parent's present context, while `context` still holds what the child
  // had when it was made. The child's own addition then takes in the parent's fields, with the
  // token already masked.
  expect(child.getContext()).toEqual({ screen: "home", token: "***" });
  expect(child.context).toEqual({});
  expect(child.addContext({ row: 1 }).context).toEqual({ screen: "home", token: "***", row: 1 });
});

test("a context that cannot be read is reported and left out", () => {
  const warn = vi.spyOn(console, "warn").mockImplementation(() => {});
  const { proxy, revoke } = Proxy.revocable({}, {});
  // Once revoked, the proxy throws on any access, which makes copying the context fail.
  revoke();
  expect(new Logger("plugin", "a").addContext(proxy).context).toEqual({});
  expect(warn).toHaveBeenCalledWith("Couldn't sanitize context data", expect.anything());
});

test("a failing sink costs neither the caller nor the other sinks a record", async () => {
  const report = vi.spyOn(console, "error").mockImplementation(() => {});
  addSink("broken", () => {
    throw new Error("full");
  });
  new Logger("plugin", "a").info("still here");
  // Removed here because `afterEach` takes out only the `test` sink.
  removeSink("broken");
  expect(sink).toHaveBeenCalledOnce();
  await vi.waitFor(() => expect(report).toHaveBeenCalledOnce());
});

test("a service logs texts with their data", () => {
  // Without arguments the service uses its default names, and the missing data arrives as null.
  createLoggerService().log_info("ready");
  expect(sink).toHaveBeenCalledWith({
    level: GlintLogLevel.info,
    event: {
      category: "General",
      subsystem: "MyPlugin",
      context: {},
      message: "ready",
      data: null,
    },
  });
});

test("without the library everything is dropped", () => {
  const trace = vi.spyOn(console, "trace").mockImplementation(() => {});
  // Null selects the mock logger, whose children are mocks too, so nothing reaches the sink even
  // from a subsystem.
  const { coreLogger, utilsLogger } = getUtilsLogger(getGlint(null).Logger);
  expect(trace).toHaveBeenCalledOnce();
  expect(utilsLogger).toBe(coreLogger);
  const child = coreLogger.addSubsystem("child");
  child.error("lost");
  child.sendAudienceEvent("app_home_loaded");
  expect(child).toBeInstanceOf(MockLogger);
  expect(sink).not.toHaveBeenCalled();
});

// The `verbose` row guards the level 0, which must not be mistaken for a missing one.
test.each([
  [undefined, 100],
  ["off", 100],
  ["loud", 100],
  ["verbose", 0],
  ["warning", 3],
])("the toast level %s shows records from %d on", (name, level) => {
  expect(toastLevelToLogLevel(name)).toBe(level);
});
