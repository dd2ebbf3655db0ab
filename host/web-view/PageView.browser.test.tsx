import { expect, test, vi } from "vitest";
import { render } from "vitest-browser-react";
import { installHost } from "../current";
import { createMemoryHost } from "../memory";
import type { PageState, PageViewCommands } from "./contract";
import { PageView } from "./PageView";

/** The address of a page of this origin. */
const pageOf = (title: string, body = "") =>
  URL.createObjectURL(
    new Blob([`<!doctype html><title>${title}</title>${body}`], { type: "text/html" }),
  );

async function show(uri: string, shouldLoad = () => true) {
  installHost(createMemoryHost({ os: "ios", isTV: false }));
  const states: PageState[] = [];
  const commands: { current: PageViewCommands | null } = { current: null };
  const onMessage = vi.fn();
  const onLoadEnd = vi.fn();
  const onError = vi.fn();
  await render(
    <PageView
      onError={onError}
      onLoadEnd={onLoadEnd}
      onMessage={onMessage}
      onNavigationState={(state) => void states.push(state)}
      ref={commands}
      scriptBeforeContent="window.greeting = 'hello'"
      shouldLoad={shouldLoad}
      source={{ uri }}
      style={{ width: 300, height: 200 }}
    />,
  );
  const shown = () => document.querySelector("iframe")?.contentDocument;
  const reached = (title: string) =>
    expect.poll(() => states.at(-1)).toMatchObject({ title, loading: false });
  return { states, commands, onMessage, onLoadEnd, onError, shown, reached };
}

test("a page exchanges messages with the app, and the viewer goes back and forward in it", async () => {
  const second = pageOf("Second");
  const first = pageOf(
    "First",
    `<a href="${second}">on</a><button onclick="ReactNativeWebView.postMessage(greeting)"></button>`,
  );
  const { states, commands, onMessage, shown, reached } = await show(first);
  expect(states[0]).toMatchObject({ loading: true, title: "" });
  await reached("First");
  shown()?.querySelector("button")?.click();
  expect(onMessage).toHaveBeenCalledWith("hello", first);
  commands.current?.injectScript("greeting = 'changed'");
  shown()?.querySelector("button")?.click();
  expect(onMessage).toHaveBeenLastCalledWith("changed", first);

  shown()?.querySelector("a")?.click();
  await reached("Second");
  expect(states.at(-1)).toMatchObject({ url: second, canGoBack: true, canGoForward: false });
  commands.current?.goBack();
  await reached("First");
  expect(states.at(-1)).toMatchObject({ canGoBack: false, canGoForward: true });
});

test("a link that is refused leaves the page as it is", async () => {
  const shouldLoad = vi.fn(() => false);
  const next = pageOf("Second");
  const { shown, reached, onLoadEnd } = await show(
    pageOf("First", `<a href="${next}">on</a>`),
    shouldLoad,
  );
  await reached("First");
  shown()?.querySelector("a")?.click();
  expect(shouldLoad).toHaveBeenCalledWith({ url: next, navigationType: "click" });
  await new Promise((resolve) => setTimeout(resolve, 100));
  expect(shown()?.title).toBe("First");
  expect(onLoadEnd).toHaveBeenCalledOnce();
});

test.each(["https://", "javascript:parent.document.title = 'taken over'", " data:text/html,hello"])(
  "%s is no page",
  async (address) => {
    const { title } = document;
    const { commands, states, onError } = await show(address);
    commands.current?.reload();
    expect(onError).toHaveBeenCalledOnce();
    await new Promise((resolve) => setTimeout(resolve, 100));
    expect(document.title).toBe(title);
    expect(states).toEqual([]);
  },
);
