import { beforeEach, expect, test } from "vitest";
import { userEvent } from "vitest/browser";
import { createDialogs } from "./dialogs";
import { listenToKeys } from "./keys";
import { listenToPointer, pointerTargets } from "./pointer";

const heard: string[] = [];
const keys = listenToKeys({
  onKeyDown: () => heard.push("OK"),
  onKeyUp: () => heard.push("let go"),
});
listenToPointer(keys);

const find = (id: string) => document.getElementById(id) ?? document.body;

/** A cell with a button inside, on a film. */
beforeEach(() => {
  heard.length = 0;
  document.body.innerHTML =
    '<div id="film"><div id="cell"><i id="title"></i><b id="button"></b></div></div>';
  find("film").onclick = () => heard.push("click on the film");
  for (const id of ["cell", "button"]) {
    pointerTargets.set(find(id), { takePointer: () => heard.push(id) > 0 });
  }
});

const send = (type: string, id: string, init: MouseEventInit = {}) =>
  find(id).dispatchEvent(new MouseEvent(type, { bubbles: true, detail: 1, ...init }));

const click = (id: string, detail = 1) => {
  for (const type of ["mousedown", "mouseup", "click"]) send(type, id, { detail });
};

test.each<[string, () => void, string[]]>([
  [
    "moves to the innermost target",
    () => send("mousemove", "button", { movementX: 1 }),
    ["button"],
  ],
  ["rests", () => send("mousemove", "button"), []],
  ["clicks on a target", () => click("title"), ["cell", "OK", "let go"]],
  ["clicks beside the targets", () => click("film"), ["click on the film"]],
  [
    "holds a target, and lets go elsewhere",
    () => {
      send("mousedown", "button");
      expect(heard).toEqual(["button", "OK"]);
      for (const type of ["mouseup", "click"]) send(type, "film");
    },
    ["button", "OK", "let go"],
  ],
  [
    "clicks twice, but the first click has brought up something else",
    () => {
      click("button");
      for (const id of ["cell", "film"]) click(id, 2);
    },
    ["button", "OK", "let go"],
  ],
])("a pointer %s", (_, act, expected) => {
  act();
  expect(heard).toEqual(expected);
});

test("a pointer answers a dialog once", async () => {
  const buttons = ["No", "Yes"].map((text) => ({ text, onPress: () => heard.push(text) }));
  createDialogs(keys).alert("Leave?", "", buttons);
  for (const button of document.querySelectorAll("button")) await userEvent.hover(button);
  await expect.poll(() => document.activeElement?.textContent).toBe("Yes");
  await userEvent.click(document.activeElement ?? document.body);
  expect(heard).toEqual(["Yes"]);
});
