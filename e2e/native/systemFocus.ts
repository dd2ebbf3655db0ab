import { type Arrow, distanceTo, isInWay } from "@sunvale/host/focus/geometry";
import { isScrollView } from "./layout";
import type { ViewNode } from "./model";
import type { Views } from "./views";

/** Areas only lead the focus on to the views inside them. */
const takesFocus = ({ props }: ViewNode) => props.isTVSelectable === true && !props.autoFocus;

/**
 * Moves the focus as Apple TV's system does: an arrow leads to the nearest view in its direction. What is out of sight
 * can be reached only inside a scroll view that the viewer sees.
 */
export class SystemFocus {
  private focused: ViewNode | undefined;

  constructor(private views: Views) {}

  move(arrow: Arrow) {
    const current = this.focused && this.views.find(this.focused.tag);
    const next = current ? this.nearest(arrow, current) : this.reachable()[0];
    if (!next) return;
    if (current) this.views.send(current, "topBlur", {});
    this.views.send(next, "topFocus", {});
    this.focused = next;
  }

  private reachable = () =>
    this.views.all().filter((node) => takesFocus(node) && this.canReach(node));

  private canReach(node: ViewNode): boolean {
    if (this.views.visibleBoxOf(node)) return true;
    let around = this.views.frameOf(node).parent;
    while (around && !isScrollView(around)) around = this.views.frameOf(around).parent;
    return around !== undefined && this.canReach(around);
  }

  private nearest(arrow: Arrow, from: ViewNode): ViewNode | undefined {
    const start = this.views.boxOf(from);
    let found: { node: ViewNode; distance: number } | undefined;
    for (const node of this.reachable()) {
      const box = this.views.boxOf(node);
      const distance = isInWay(arrow, start, box) ? distanceTo(arrow, start, box) : undefined;
      if (distance === undefined || (found && found.distance <= distance)) continue;
      found = { node, distance };
    }
    return found?.node;
  }
}
