import { readFile } from "node:fs/promises";
import type { Browser, CDPSession } from "playwright";
import { median, type Screen, type Subject, TELEVISION } from "./measure";

const ROUNDS = 5;

/** Milliseconds from opening the page to its first painted rail. */
export async function measureOpening(
  browser: Browser,
  { name, url }: Subject,
  { width, height, slowdown, isTouched }: Screen = TELEVISION,
): Promise<number> {
  const probe = await readFile("bench/probe.js", "utf8");
  const metrics = { width, height, deviceScaleFactor: 1, mobile: isTouched };
  const times: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    const { send, close } = await openEmptyPage(browser);
    await send("Emulation.setDeviceMetricsOverride", metrics);
    await send("Emulation.setTouchEmulationEnabled", { enabled: isTouched });
    await send("Emulation.setCPUThrottlingRate", { rate: slowdown });
    await send("Page.enable");
    await send("Page.addScriptToEvaluateOnNewDocument", { source: REPORTS + probe });
    await send("Page.navigate", { url });
    const { result } = await send("Runtime.evaluate", {
      expression: "opened.then(() => probe.opened)",
      awaitPromise: true,
    });
    await close();
    if (result.value === undefined) throw new Error(`${name} never opens`);
    times.push(result.value);
  }
  return median(times);
}

/** What the probe calls. Functions that the debugger adds to a page would need one of its domains. */
const REPORTS = `
  window.reportAnswer = () => {};
  window.opened = new Promise((resolve) => {
    window.reportOpened = resolve;
    setTimeout(resolve, 60000);
  });
`;

/**
 * A page with a connection of its own. On Playwright's pages the debugger's domains are on, and Chromium then reads
 * each script a second time, which is a quarter of the app's opening.
 */
async function openEmptyPage(browser: Browser) {
  const devtools = await browser.newBrowserCDPSession();
  const { browserContextId } = await devtools.send("Target.createBrowserContext");
  const { targetId } = await devtools.send("Target.createTarget", {
    url: "about:blank",
    browserContextId,
  });
  const { sessionId } = await devtools.send("Target.attachToTarget", { targetId, flatten: false });
  let sent = 0;
  const send: CDPSession["send"] = async (method, params) => {
    const id = ++sent;
    const answered = new Promise<{ result: never; error?: Error }>((resolve) => {
      devtools.on("Target.receivedMessageFromTarget", function hear({ message }) {
        const answer = JSON.parse(message);
        if (answer.id !== id) return;
        devtools.off("Target.receivedMessageFromTarget", hear);
        resolve(answer);
      });
    });
    const message = JSON.stringify({ id, method, params });
    await devtools.send("Target.sendMessageToTarget", { sessionId, message });
    const { result, error } = await answered;
    if (error) throw new Error(`${method}: ${error.message}`);
    return result;
  };
  return {
    send,
    async close() {
      await devtools.send("Target.disposeBrowserContext", { browserContextId });
      await devtools.detach();
    },
  };
}
