import { drawOnDemand } from "@sunvale/foundation/plugins/drawOnDemand";

export const ContextSetter = {
  name: "ContextSetter",
  Component: drawOnDemand(async () => (await import("./StartupHook")).StartupHook),
  isFlowBlocker: () => true,
  presentFullScreen: true,
};
