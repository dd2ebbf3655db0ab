import type {
  Direction,
  FocusElement,
  FocusNeighbours,
  FocusOptions,
  FocusScope,
  FocusTarget,
} from "../model";

export const NEIGHBOUR = {
  up: "nextFocusUp",
  down: "nextFocusDown",
  left: "nextFocusLeft",
  right: "nextFocusRight",
} as const satisfies Record<Direction, keyof FocusNeighbours>;

/** Plugins may name a neighbour by its id, which counts as none. */
export function resolveTarget(target: FocusTarget | null | undefined): FocusElement | null {
  if (!target || typeof target !== "object") return null;
  return "current" in target ? target.current : target;
}

export const takesFocus = ({ props }: Pick<FocusElement, "props">) =>
  !props.disableFocus && !props.blockFocus && !props.disabled;

/**
 * The elements through which the focus passes, from the requested one to the one inside it that keeps the focus. If
 * an element cannot take the focus, its neighbour is tried. A key never leads to an element that has nothing to focus
 * inside; other requests may leave the focus there for the time being.
 */
export function findWay(
  target: FocusTarget | null | undefined,
  { direction, initialFocusDirection }: FocusOptions = {},
): FocusElement[] {
  const given = direction ?? initialFocusDirection;
  const directions: readonly Direction[] = given ? [given] : ["down", "right"];
  const visited = new Set<FocusElement>();
  for (let element = resolveTarget(target); element; ) {
    const way = enter(element, direction !== undefined, visited);
    if (way) return way;
    if (!direction && takesFocus(element)) return [element];
    element = neighboursOf(element, directions).find((next) => !visited.has(next)) ?? null;
  }
  return [];
}

/** The way into an element, or undefined when neither it nor anything inside it can take the focus. */
export function enter(
  element: FocusElement,
  isForKey = false,
  visited = new Set<FocusElement>(),
): FocusElement[] | undefined {
  if (visited.has(element)) return undefined;
  visited.add(element);
  if (!takesFocus(element)) return undefined;
  const entrance = element.getEntrance?.();
  if (!entrance) return isForKey && element.isVacant?.() ? undefined : [element];
  for (const candidate of entrance.getCandidates()) {
    const way = enter(candidate, isForKey, visited);
    if (way) return [element, ...way];
  }
  return undefined;
}

/** The way into another item of the surrounding lists, for an element that turned out to be empty. */
export function enterBeside(element: FocusElement): FocusElement[] | undefined {
  for (const scope of scopesOf(element)) {
    for (const item of scope.getSurvivors?.() ?? []) {
      const way = enter(item);
      if (way) return way;
    }
  }
}

/**
 * The elements that may take the focus of a removed one: its nearest siblings, then the element around them, and so
 * on outwards.
 */
export function* findHeirs(gone: FocusElement): Generator<FocusElement> {
  let lost = gone;
  for (let scope = gone.scope; scope; scope = scope.parent) {
    yield* scope.getSurvivors?.() ?? siblings(lost, scope);
    if (!scope.element) continue;
    yield scope.element;
    lost = scope.element;
  }
}

const siblings = (element: FocusElement, scope: FocusScope) =>
  neighboursOf(element, ["right", "left", "down", "up"]).filter((each) => each.scope === scope);

const neighboursOf = ({ props }: FocusElement, directions: readonly Direction[]) =>
  directions
    .map((direction) => resolveTarget(props[NEIGHBOUR[direction]]))
    .filter((neighbour) => neighbour !== null);

export function* scopesOf(element: Pick<FocusElement, "scope">): Generator<FocusScope> {
  for (let scope = element.scope; scope; scope = scope.parent) yield scope;
}
