import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { render } from "vitest-browser-react";
import { addSink, removeSink, type Sink } from "./glintCore";
import { GlintLogLevel } from "./levels";
import { Logger } from "./logger";
import { useLogger } from "./useLogger";

const sink = vi.fn<Sink>();
const logger = new Logger("plugin", "row");

beforeEach(() => addSink("test", sink));
afterEach(() => removeSink("test"));

function Row({ title, isReady }: { title: string; isReady: boolean }) {
  useLogger(logger, { level: GlintLogLevel.info, logIf: () => isReady, message: title }, [title]);
  return title;
}

test("a component logs once it is drawn, and again for what changed", async () => {
  const screen = await render(<Row title="one" isReady={false} />);
  await screen.rerender(<Row title="one" isReady />);
  expect(sink).not.toHaveBeenCalled();
  await screen.rerender(<Row title="two" isReady />);
  await screen.rerender(<Row title="two" isReady />);
  expect(sink).toHaveBeenCalledOnce();
  expect(sink.mock.lastCall?.[0]).toMatchObject({ level: 2, event: { message: "two" } });
});
