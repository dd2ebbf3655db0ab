/*
 * Sends mouse and wheel events to a small page and compares, in order, the keys, releases, targets
 * and clicks that result. The listeners are registered once, so the pressed target and the wheel's
 * resting place carry over from one test to the next. The table of pointer tests therefore has to
 * run before the first turn of the wheel.
 */
import { beforeEach, expect, test } from "vitest";
import { userEvent } from "vitest/browser";
import { canvasScale } from "./canvas";
import { createDialogs } from "./dialogs";
import { DOWN, listenToKeys, OK, UP } from "./keys";
import { listenToPointer, pointerTargets } from "./pointer";

const KEYS = new Map([
  [UP, "Up"],
  [DOWN, "Down"],
  [OK, "OK"],
]);

const heard: string[] = [];
const keys = listenToKeys({
  onKeyDown: ({ keyCode }) => heard.push(KEYS.get(keyCode) ?? "another key"),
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
    // The new length of the list is above 0, so each target accepts the focus, and OK may follow
    // its id.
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
      // The press decides who gets the rest of the click: the film's own handler stays silent
      // although the button is let go above it.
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
      // Neither element is the one pressed first, so no OK follows, and the click is still kept
      // from the film.
      for (const id of ["cell", "film"]) click(id, 2);
    },
    ["button", "OK", "let go"],
  ],
])("a pointer %s", (_, act, expected) => {
  act();
  expect(heard).toEqual(expected);
});

/** All steps of a test come at one time, a while after those of the test before. */
let time = 0;
beforeEach(() => {
  // A second exceeds the pause that separates notches, so the first step of each test begins a new
  // one.
  time += 1000;
});

const turn = (init: WheelEventInit) => {
  const event = new WheelEvent("wheel", { bubbles: true, ...init });
  // An event's own time stamp is read-only, hence the property defined over it.
  find("cell").dispatchEvent(Object.defineProperty(event, "timeStamp", { value: time }));
};

test.each<[string, WheelEventInit, number]>([
  ["in pixels", { deltaY: 100 }, 1],
  ["in lines", { deltaY: 3, deltaMode: WheelEvent.DOM_DELTA_LINE }, 1],
  ["in many small steps", { deltaY: 12 }, 10],
])("each notch of a wheel that reports %s is one press of an arrow", (_, step, steps) => {
  const { deltaY = 0 } = step;
  for (let count = 0; count < 2 * steps; count++) turn(step);
  for (let count = 0; count < steps; count++) turn({ ...step, deltaY: -deltaY });
  // A sideways turn must add nothing to the list.
  turn({ deltaX: 100 });
  expect(heard).toEqual(["Down", "let go", "Down", "let go", "Up", "let go"]);
});

test("after a turn of the wheel, the focus stays until the pointer has clearly moved", () => {
  // Scaled like the threshold of 50 layout pixels, so 40 is still at rest and 60 is a clear move
  // at any window size.
  const movedBy = (distance: number) => ({ movementX: 1, clientX: distance * canvasScale() });
  turn({ deltaY: 100 });
  send("mousemove", "button", movedBy(40));
  send("mousedown", "button", movedBy(40));
  send("mouseup", "button", movedBy(40));
  send("mousemove", "button", movedBy(60));
  // Back within 40, but the move to 60 has ended the rest, so the cell takes the focus.
  send("mousemove", "cell", movedBy(40));
  expect(heard).toEqual(["Down", "let go", "OK", "let go", "button", "cell"]);
});

test("after a turn of the wheel, a double click does not press what its first click has brought up", () => {
  turn({ deltaY: 100 });
  click("button");
  click("button", 2);
  // OK would go to the focused element wherever the pointer is, so only the comparison with the
  // element pressed first holds it back.
  for (const id of ["cell", "film"]) click(id, 3);
  expect(heard).toEqual(["Down", "let go", "OK", "let go", "OK", "let go"]);
});

test("a pointer answers a dialog once", async () => {
  const buttons = ["No", "Yes"].map((text) => ({ text, onPress: () => heard.push(text) }));
  createDialogs(keys).alert("Leave?", "", buttons);
  for (const button of document.querySelectorAll("button")) await userEvent.hover(button);
  await expect.poll(() => document.activeElement?.textContent).toBe("Yes");
  await userEvent.click(document.activeElement ?? document.body);
  // An answer given by both the press and the click would appear twice.
  expect(heard).toEqual(["Yes"]);
});
