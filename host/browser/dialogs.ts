import "./dialogs.css";
import type { DialogButton, Dialogs } from "../contract";
import { DOWN, type KeyRoute, OK, UP } from "./keys";
import { pointerTargets } from "./pointer";

/** How far each key moves along the buttons. */
const STEPS = new Map([
  [UP, -1],
  [DOWN, 1],
  [21, -1],
  [22, 1],
]);
const BACK = 4;

export const createDialogs = (keys: KeyRoute): Dialogs => ({
  alert(title, message, buttons = [], { cancelable = true } = {}) {
    const choices = buttons.length > 0 ? buttons : [{ text: "OK" }];
    showAlert({ keys, title, message, choices, cancelable });
  },
  async share({ title, message, url }) {
    if (!navigator.share) {
      // Without a share sheet, a dialog shows the text and the address to copy.
      const content = [message, url].filter(Boolean).join("\n");
      showAlert({ keys, title: "", message: content, choices: [{ text: "OK" }], cancelable: true });
      return false;
    }
    try {
      await navigator.share({ title, text: message, url });
      return true;
    } catch {
      return false;
    }
  },
});

interface Question {
  keys: KeyRoute;
  title: string;
  message: string;
  choices: DialogButton[];
  /** Whether Back closes the dialog, too. */
  cancelable: boolean;
}

/** Shows a dialog that takes both remote keys and touches. The app gets no keys while it is open. */
function showAlert({ keys, title, message, choices, cancelable }: Question) {
  const dialog = element("dialog");
  const answer = (choice: DialogButton) => {
    if (!dialog.open) return;
    dialog.close();
    dialog.remove();
    giveBackKeys();
    choice.onPress?.();
  };
  const buttons = choices.map((choice) => {
    const button = element("button", choice.text);
    button.onclick = () => answer(choice);
    pointerTargets.set(button, {
      takePointer() {
        button.focus();
        return true;
      },
    });
    return button;
  });
  const cancel = () => {
    if (!cancelable) return;
    // Back must not choose between several answers, unless one of them cancels.
    const choice = findStyle(choices, "cancel") ?? (choices.length === 1 ? choices[0] : undefined);
    if (choice) answer(choice);
  };
  const move = (step: number) => {
    const focused = buttons.findIndex((button) => button.matches(":focus"));
    buttons[Math.max(0, focused + step)]?.focus();
  };
  const giveBackKeys = keys.take({
    onKeyDown({ keyCode, repeat }) {
      const step = STEPS.get(keyCode);
      if (step) move(document.dir === "rtl" && keyCode > DOWN ? -step : step);
      else if (repeat > 0) return;
      else if (keyCode === BACK) cancel();
      else if (keyCode === OK) buttons.find((button) => button.matches(":focus"))?.click();
    },
  });

  const row = element("div");
  row.append(...buttons);
  if (title) dialog.append(element("h2", title));
  if (message) dialog.append(element("p", message));
  dialog.append(row);
  dialog.className = "dialog";
  // Browsers let a page prevent the close gesture only once; the second one would close the dialog.
  if (!cancelable) dialog.setAttribute("closedby", "none");
  // The Back gesture of phones arrives as this event.
  dialog.oncancel = (event) => {
    event.preventDefault();
    cancel();
  };
  document.body.append(dialog);
  dialog.showModal();
  const harmless = findStyle(choices, "default") ?? findStyle(choices, "cancel");
  buttons[harmless ? choices.indexOf(harmless) : 0]?.focus();
}

const findStyle = (choices: DialogButton[], wanted: DialogButton["style"]) =>
  choices.find(({ style = "default" }) => style === wanted);

function element<Name extends keyof HTMLElementTagNameMap>(name: Name, text = "") {
  const made = document.createElement(name);
  made.textContent = text;
  return made;
}
