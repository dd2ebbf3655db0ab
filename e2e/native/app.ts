/*
 * Runs the app's bundle in a `node:vm` context whose globals stand in for the native host, and
 * returns the means to start and steer the app. The globals must exist before the bundle runs,
 * because it registers its callable modules through them; `AppRegistry` can be looked up only
 * after that. The app then calls native modules and the view manager, while `emit` carries events
 * back to it.
 */
import { readFile } from "node:fs/promises";
import { setTimeout as wait } from "node:timers/promises";
import { createContext, Script } from "node:vm";
import { Animations } from "./animations";
import { createModules, type NativeDevice } from "./modules";
import { uiManager, Views } from "./views";

interface CallableModules {
  AppRegistry: {
    getAppKeys(): string[];
    runApplication(name: string, parameters: object): void;
  };
  RCTDeviceEventEmitter: { emit(event: string, payload: unknown): void };
}

/** Loads a device's bundle, with stand-ins for React Native's native modules that lay out the app's views. */
export async function loadBundle(bundle: string, device: NativeDevice) {
  const callable = new Map<string, () => unknown>();
  // The modules are registered by the bundle under these names.
  const find = <Name extends keyof CallableModules>(name: Name) =>
    callable.get(name)?.() as CallableModules[Name];
  // Looks up the emitter at each call, so `createModules` can take this function before the bundle
  // has registered anything. A call that early would throw.
  const emit = (event: string, payload: unknown) =>
    find("RCTDeviceEventEmitter").emit(event, payload);
  const animations = new Animations();
  const views = new Views(device.screen, animations);
  const manager = uiManager(views);
  const findModule = createModules(device, emit, manager, animations.module);
  const host = createContext({
    console,
    performance,
    setTimeout,
    clearTimeout,
    setInterval,
    clearInterval,
    setImmediate,
    queueMicrotask,
    // A frame comes after 16 ms, about 60 a second. The handle is that of a timeout, so
    // `clearTimeout` can cancel it.
    requestAnimationFrame: (act: (time: number) => void) =>
      setTimeout(() => act(performance.now()), 16),
    cancelAnimationFrame: clearTimeout,
    RN$Bridgeless: true,
    RN$registerCallableModule(name: string, get: () => unknown) {
      if (!callable.has(name)) callable.set(name, get);
    },
    nativeModuleProxy: new Proxy({}, { get: (_, name) => findModule(String(name)) }),
    __nativeComponentRegistry__hasComponent: () => true,
    // Views of the native host, such as the player.
    RN$LegacyInterop_UIManager_getConstants: () => ({}),
    RN$LegacyInterop_UIManager_getConstantsForViewManager: () => ({ NativeProps: {} }),
    nativeFabricUIManager: manager,
    nativeRuntimeScheduler: scheduler,
  });
  new Script("globalThis.global = globalThis").runInContext(host);
  const code = await readFile(bundle, "utf8");
  new Script(code, { filename: bundle }).runInContext(host);
  const registry = find("AppRegistry");
  return {
    code,
    views,
    emit,
    appKeys: registry.getAppKeys(),
    start: () => registry.runApplication("KiteframeApp", { rootTag: 1, fabric: true }),
    // Down and up follow without a pause; the 300 ms of real time let the app react before the
    // caller goes on.
    async press(keyCode: number) {
      emit("onTvKeyDown", { keyCode, repeat: 0 });
      emit("onTvKeyUp", { keyCode, repeat: 0 });
      await wait(300);
    },
  };
}

interface Task {
  /**
   * The turn still to come. Each continuation replaces it, so cancelling has to read it from the
   * task at that moment.
   */
  next?: ReturnType<typeof setImmediate>;
}

/** Stands in for React Native's scheduler with a simple queue; priorities do not matter here. */
const scheduler = {
  unstable_ImmediatePriority: 1,
  unstable_UserBlockingPriority: 2,
  unstable_NormalPriority: 3,
  unstable_LowPriority: 4,
  unstable_IdlePriority: 5,
  // Runs `act` in a later turn, not inside this call. A function that it returns is the rest of
  // the work and gets a turn of its own; any other result ends the task. The argument `false` says
  // that the work is not overdue.
  unstable_scheduleCallback(_priority: number, act: () => unknown): Task {
    const task: Task = {};
    const run = (work: unknown) => {
      if (typeof work === "function") task.next = setImmediate(() => run(work(false)));
    };
    run(act);
    return task;
  },
  unstable_cancelCallback: ({ next }: Task) => clearImmediate(next),
  unstable_shouldYield: () => false,
  unstable_requestPaint: () => {},
  unstable_now: () => performance.now(),
  unstable_getCurrentPriorityLevel: () => 3,
};
