import { drawOnDemand } from "@sunvale/foundation/plugins/drawOnDemand";
import { Box } from "./Box";
import { Button } from "./ButtonElement";
import type { ElementMap } from "./elementMapper";
import { FocusableContainerView } from "./FocusableContainerView";
import { FocusableView } from "./FocusableView";
import { ImageElement } from "./ImageElement";
import { ProgressBarElement } from "./ProgressBarElement";
import { TextElement } from "./TextElement";

/** The components that draw the element types of a view tree. */
export const defaultComponents: ElementMap = {
  View: Box,
  Text: TextElement,
  Button,
  Image: ImageElement,
  FocusableContainerView,
  FocusableView,
  ProgressBar: ProgressBarElement,
  // Few cells have one, so home does not wait for it.
  Toggle: drawOnDemand(async () => (await import("./Toggle")).Toggle),
};
