import { StartupHook } from "./StartupHook";

export const ContextSetter = {
  name: "ContextSetter",
  Component: StartupHook,
  isFlowBlocker: () => true,
  presentFullScreen: true,
};
