import { SUN } from "@sunvale/config/service/colors";
import { isText, textOf } from "./layout";
import type { ViewNode } from "./model";
import { colourOf } from "./picture";
import type { Views } from "./views";

function isMarked({ props }: ViewNode): boolean {
  const isFramed = Boolean(props.borderWidth) && colourOf(props.borderColor) === SUN;
  return isFramed || colourOf(props.backgroundColor) === SUN;
}

/**
 * The texts of the element that a viewer sees in the colour of the focus, or nothing when there is none. Badges are
 * texts of the same colour, and progress bars are thin: neither counts.
 */
export function focusedText(views: Views): string {
  const mark = views.all().find((node) => {
    const box = isMarked(node) && !isText(node) && views.visibleBoxOf(node);
    return box && box.bottom - box.top > 10;
  });
  // A cell's texts lie beside its framed picture.
  let around = mark;
  while (around && !textOf(around)) around = views.frameOf(around).parent;
  return around ? textOf(around) : "";
}
