/*
 * Keeps the page's views by their elements and decides which of them has the focus. Each arrow key
 * reads the nesting and the boxes anew, looks among the neighbours of the focused view, and climbs
 * outwards until it finds a target. The focus itself is only a record of ids and a box; the chosen
 * view learns of it through its onFocus. Loading the module also registers the one engine that it
 * exports.
 */
import type { FocusViewProps } from "./contract";
import { type FocusEngine, registerFocusEngine } from "./engine";
import { type Arrow, type Box, distanceTo, isInWay, joinBoxes } from "./geometry";

const ARROWS = new Map<number, Arrow>([
  [19, "up"],
  [20, "down"],
  [21, "left"],
  [22, "right"],
]);

interface PageView {
  element: Element;
  props: { readonly current: FocusViewProps };
}

interface Node {
  view: PageView;
  inner: Node[];
  outer: Node | undefined;
}

/** An element without a box of its own has the box around its children. */
function boxOf(element: Element): Box | undefined {
  if (getComputedStyle(element).display !== "contents") return element.getBoundingClientRect();
  return joinBoxes([...element.children].flatMap((child) => boxOf(child) ?? []));
}

/** The views that may take the focus. */
function leavesOf({ view, inner }: Node): Node["view"][] {
  const { canFocus, isArea } = view.props.current;
  // A refusal here shuts out everything inside the node too. A view that holds others counts only
  // through them, and an area that holds none yields nothing.
  if (!canFocus()) return [];
  if (inner.length > 0) return inner.flatMap(leavesOf);
  return isArea ? [] : [view];
}

/** Whether a list has scrolled the box past the left or the right edge of the screen. */
function isScrolledAway({ left, right }: Box): boolean {
  const middle = (left + right) / 2;
  return middle < 0 || middle > window.innerWidth;
}

const isPreferred = ({ props }: PageView) => props.current.isPreferred;

/** Does in a page what the system does on Apple TV: an arrow moves the focus to what is nearest in its direction. */
export function createPageEngine() {
  const views = new Map<Element, PageView>();
  /** Kept by its ids, since the view may be drawn anew. */
  let focused: { groupId: string; id: string; box?: Box } | undefined;

  // If several views carry the same ids, the one that was entered last is taken.
  const find = (groupId: string, id: string) =>
    [...views.values()].findLast(({ props: { current } }) => {
      return current.id === id && current.groupId === groupId;
    });

  function readTree(): { root: Node[]; nodes: Map<Element, Node> } {
    const nodes = new Map<Element, Node>();
    for (const view of views.values()) {
      nodes.set(view.element, { view, inner: [], outer: undefined });
    }
    // The nearest ancestor that is itself a view becomes the outer node, so plain elements in
    // between do not matter. Nodes without such an ancestor form the root.
    const root: Node[] = [];
    for (const [element, node] of nodes) {
      let parent = element.parentElement;
      while (parent && !nodes.has(parent)) parent = parent.parentElement;
      node.outer = parent ? nodes.get(parent) : undefined;
      (node.outer?.inner ?? root).push(node);
    }
    return { root, nodes };
  }

  function focus({ element, props }: PageView) {
    const { groupId, id, onFocus } = props.current;
    focused = { groupId, id, box: boxOf(element) };
    onFocus();
  }

  function nearest(candidates: readonly Node[], arrow: Arrow, start: Box): PageView | undefined {
    let found: { view: PageView; distance: number } | undefined;
    for (const node of candidates) {
      const area = boxOf(node.view.element);
      if (!area || !isInWay(arrow, start, area)) continue;
      const leaves = leavesOf(node);
      for (const view of leaves) {
        const box = boxOf(view.element);
        // Going down from a box that spans 100 to 400, a box at -300 to -100 has its middle at
        // -200 and shares no width with the start, so it is passed over. Going left in the same
        // row, it can still be reached.
        if (!box || (isScrolledAway(box) && !isInWay(arrow, start, box))) continue;
        const distance = distanceTo(arrow, start, box);
        if (distance === undefined || (found && found.distance <= distance)) continue;
        // The nearest leaf sets the distance, but the focus goes to the preferred leaf of the same
        // node if there is one. On a tie the earlier find stays.
        found = { view: leaves.find(isPreferred) ?? view, distance };
      }
    }
    return found?.view;
  }

  function move(arrow: Arrow) {
    const { root, nodes } = readTree();
    const current = focused && find(focused.groupId, focused.id);
    // If the focused view has left the page, its last box still serves as the start, and only the
    // outermost nodes are searched. Before anything has had the focus there is no start, and
    // arrows do nothing.
    const start = current ? boxOf(current.element) : focused?.box;
    if (!start) return;
    // First among its neighbours, then around the area that they lie in.
    for (let node = current && nodes.get(current.element); ; node = node.outer) {
      const beside = (node?.outer?.inner ?? root).filter((each) => each !== node);
      const target = nearest(beside, arrow, start);
      if (target) return focus(target);
      // The climb ends at a trap or at the outermost level, and the focus stays where it is.
      if (!node?.outer || node.outer.view.props.current.isTrap) return;
    }
  }

  return {
    add(element: Element, props: PageView["props"]): () => void {
      views.set(element, { element, props });
      return () => void views.delete(element);
    },
    move,
    onKeyDown(keyCode) {
      const arrow = ARROWS.get(keyCode);
      if (arrow) move(arrow);
    },
    forceFocus(groupId, itemId, done) {
      const asked = find(groupId, itemId);
      const node = asked?.props.current.isArea ? readTree().nodes.get(asked.element) : undefined;
      const leaves = node && leavesOf(node);
      // An area passes the focus on to its preferred leaf, or else to its first. Without an open
      // leaf nothing moves, yet done is still called.
      const view = leaves ? (leaves.find(isPreferred) ?? leaves[0]) : asked;
      if (view) focus(view);
      done();
    },
    setPreferredFocus(groupId, itemId) {
      const view = find(groupId, itemId);
      // Only gives the focus a starting place: once any view has had it, this moves nothing.
      if (view && !focused) focus(view);
    },
  } satisfies FocusEngine & Record<string, unknown>;
}

export const focusEngine = createPageEngine();
registerFocusEngine(focusEngine);
