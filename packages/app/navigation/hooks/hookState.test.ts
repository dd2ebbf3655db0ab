import { expect, test } from "vitest";
import { type HookState, type HookStep, nextHookState } from "./hookState";

const unseen = (leadsHome: boolean): HookState => ({ stage: "unseen", leadsHome });
const modal: HookState = { stage: "shown", leadsHome: true, isModal: true };
const refuse = (hasScreen: boolean, isRequested = false): HookStep => ({
  type: "refuse",
  hasScreen,
  isRequested,
});

test.each<[string, HookState, HookStep, HookState["stage"]]>([
  ["begins unseen", { stage: "idle" }, { type: "start", leadsHome: true }, "unseen"],
  ["shows its screen", unseen(true), { type: "show", isModal: true }, "shown"],
  ["gives way to the next one, unseen again", modal, { type: "pass" }, "unseen"],
  ["that refuses keeps home from opening", modal, refuse(false), "homeUnavailable"],
  ["that refuses home leaves the viewer on their screen", modal, refuse(true), "idle"],
  ["that refuses another first screen leaves home to open", unseen(false), refuse(false), "idle"],
  ["may refuse and send the viewer elsewhere", modal, refuse(false, true), "replaced"],
  ["that was given up on changes nothing", { stage: "idle" }, refuse(false), "idle"],
  [
    "runs anew when the viewer tries home again",
    { stage: "homeUnavailable" },
    { type: "start", leadsHome: true },
    "unseen",
  ],
])("a hook %s", (_, state, step, stage) => {
  expect(nextHookState(state, step).stage).toBe(stage);
});
