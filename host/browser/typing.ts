import { isEdited } from "./keys";

/**
 * On a phone, a tap on a button leaves the keyboard open. A page would move the focus from the text field to the
 * button instead.
 */
export function keepFieldWhileTapping(): void {
  const onMouseDown = (event: MouseEvent) => {
    if (isEdited(document.activeElement) && !isEdited(event.target)) event.preventDefault();
  };
  document.addEventListener("mousedown", onMouseDown, { capture: true });
}
