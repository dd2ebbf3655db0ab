import {
  type HookModalState,
  OrvoHookModalContext,
} from "@sunvale/foundation/contexts/hookModalContext";
import { createOrvoStore } from "@sunvale/foundation/createStore";
import type { RunningHook } from "@sunvale/foundation/navigation/hookModel";
import type { ModalState, Navigator } from "@sunvale/foundation/navigation/model";
import { NavigationContext } from "@sunvale/foundation/navigation/navigationContext";
import { loadOneAhead } from "@sunvale/foundation/plugins/onDemand";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { Focusable } from "@sunvale/rendering/focus/Focusable";
import { focusManager } from "@sunvale/rendering/focus/focusManager";
import type { FocusElement } from "@sunvale/rendering/model";
import { type ReactNode, useContext, useRef, useSyncExternalStore } from "react";
import { View } from "react-native";
import { Provider } from "react-redux";
import { beforeAll, expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { ErrorBoundary } from "../creation/ErrorBoundary";
import { loadMobileParts } from "../creation/mobileParts";
import { createNavigation } from "../navigation/navigation";
import { HookModal } from "./HookModal";
import { ModalProvider } from "./ModalProvider";

beforeAll(async () => {
  await loadMobileParts();
  while ((await loadOneAhead()) === "loaded");
});

const Button = ({ id }: { id: string }) => (
  <Focusable id={id} ref={useRef<FocusElement>(null)}>
    {() => <View accessibilityLabel={id} style={{ width: 200, height: 500 }} />}
  </Focusable>
);

async function show(isTV: boolean, children?: ReactNode, currentRoute = "/river/home") {
  const host = createMemoryHost({ os: "android", isTV });
  installHost(host);
  const store = createOrvoStore();
  const { modal, store: held } = createNavigation({
    layoutVersion: "v2",
    rivers: {},
    plugins: [],
    pluginConfigurations: {},
    contentTypes: {},
    isOnline: true,
  });
  const navigator = (modalState: ModalState) =>
    ({
      modalState,
      key: "home",
      videoModalState: { visible: false },
      currentRoute,
      closeModalBottomSheet: modal.dismiss,
      dismissModal: modal.dismiss,
      closeVideoModal() {},
      goHome() {},
      showNavBar() {},
      hideNavBar() {},
    }) as unknown as Navigator;

  function App() {
    const { modal: modalState } = useSyncExternalStore(held.subscribe, held.get);
    return (
      <Provider store={store}>
        <NavigationContext value={navigator(modalState)}>
          <ErrorBoundary>
            <Button id="below" />
            <ModalProvider />
            <HookModal />
          </ErrorBoundary>
          {children}
        </NavigationContext>
      </Provider>
    );
  }
  const Root = OrvoHookModalContext.withProvider(App);
  await render(<Root />);
  focusManager.setFocus(null);
  return { host, modal, isOpen: () => held.get().modal.visible };
}

const focused = () => focusManager.focused?.props.id;
const sheet = (id: string) => ({
  item: { ModalBottomSheetContent: () => <Button id={id} /> },
  options: { animationType: "none", animated: false },
});

test("on a television a modal has the focus until Back closes it", async () => {
  const { host, modal, isOpen } = await show(true);
  focusManager.setupInitialFocus(null, true);
  expect(focused()).toBe("below");
  const { item, options } = sheet("choice");
  const onShow = vi.fn();
  modal.open({ item, options: { ...options, onShow } });
  await expect.poll(focused).toBe("choice");
  expect(onShow).toHaveBeenCalledOnce();
  expect(host.backHandlers.emit()).toBe(true);
  expect(isOpen()).toBe(false);
  await expect.poll(focused).toBe("below");
  expect(host.backHandlers.emit()).toBe(false);
});

test("a modal hears the remote although no screen has opened yet", async () => {
  const { host, modal, isOpen } = await show(true, null, "/");
  modal.open(sheet("choice"));
  await expect.poll(focused).toBe("choice");
  host.events.send("onTvKeyDown", { keyCode: 4, repeat: 0 });
  expect(isOpen()).toBe(false);
});

test("a sheet that fades out does not close the next modal", async () => {
  const { modal, isOpen } = await show(false);
  modal.open(sheet("first"));
  const first = page.getByLabelText("first");
  await expect.element(first).toBeVisible();
  // The part of the screen above the sheet closes it.
  await page.getByTestId("sheet-overlay").click({ position: { x: 5, y: 5 } });
  modal.open(sheet("second"));
  await new Promise((resolve) => setTimeout(resolve, 600));
  expect(isOpen()).toBe(true);
  await expect.element(page.getByLabelText("second")).toBeVisible();
  await page.getByTestId("sheet-overlay").click({ position: { x: 5, y: 5 } });
  await expect.poll(isOpen).toBe(false);
});

test("the screen of an entry's hook is shown over the app, and Back cancels it", async () => {
  let hooks: HookModalState | undefined;
  const Reader = () => {
    hooks = useContext(OrvoHookModalContext.baseContext);
    return null;
  };
  const { host } = await show(true, <Reader />);
  focusManager.setupInitialFocus(null, true);
  const callback = vi.fn(() => hooks?.setIsHooksExecutionInProgress(false));
  const module = { Component: () => <Button id="sign-in" /> };
  const hookPlugin = { identifier: "login", module } as unknown as RunningHook;
  hooks?.setIsHooksExecutionInProgress(true);
  hooks?.setIsPresentingFullScreen();
  hooks?.setState({ path: "/hooks/gate", screenData: { payload: {}, callback, hookPlugin } });
  await expect.poll(focused).toBe("sign-in");
  host.backHandlers.emit();
  expect(callback).toHaveBeenCalledWith({ success: false, payload: {} });
  await expect.poll(focused).toBe("below");
});

test.each(["modal", "hook's screen"])("there is a way home from a %s that fails", async (kind) => {
  let hooks: HookModalState | undefined;
  const Reader = () => {
    hooks = useContext(OrvoHookModalContext.baseContext);
    return null;
  };
  const { modal } = await show(true, <Reader />);
  const Broken = () => {
    throw new Error("The plugin is not configured");
  };
  if (kind === "modal") modal.open({ item: { ModalBottomSheetContent: Broken } });
  else {
    const hookPlugin = { identifier: "login", module: { Component: Broken } };
    const abandon = () => hooks?.setIsHooksExecutionInProgress(false);
    hooks?.setIsHooksExecutionInProgress(true);
    hooks?.setIsPresentingFullScreen();
    hooks?.setState({
      path: "/hooks/gate",
      screenData: { payload: {}, callback() {}, hookPlugin },
      abandon,
    });
  }
  await page.getByText("Go home").click();
  await expect.element(page.getByLabelText("below")).toBeVisible();
});
