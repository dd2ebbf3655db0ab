/*
 * Builds focus elements for tests from sketches that name each other. Names are resolved only when
 * a neighbour, scope or entrance is read, so sketches may come in any order and point at each
 * other in circles. The handlers of all elements write to one log, in the order of the calls.
 */
import type { Direction, FocusElement, FocusOptions, FocusScope } from "../../model";
import { NEIGHBOUR } from "../focusRules";

export interface ElementSketch extends Partial<Record<Direction, string>> {
  disableFocus?: boolean;
  blockFocus?: boolean;
  disabled?: boolean;
  /** The elements inside, the preferred one first; an empty list stands for a list without items. */
  contents?: string[];
  /** Holds other elements, none of which is drawn yet. */
  isVacant?: boolean;
}

/** Elements that refer to each other by name, and record the calls that they receive. */
export function createGraph(sketches: Record<string, ElementSketch>) {
  const log: string[] = [];
  const elements: Record<string, FocusElement> = {};
  const get = (name: string): FocusElement => {
    const element = elements[name];
    if (!element) throw new Error(`No element ${name}`);
    return element;
  };
  const note = (event: string) => (element: FocusElement, options?: FocusOptions) => {
    const how = options?.direction ?? options?.initialFocusDirection;
    // A missing id or direction is dropped: pressing "a" without options logs "press a", focusing
    // it with direction "up" logs "focus a up".
    log.push([event, element.props.id, how].filter(Boolean).join(" "));
  };
  // If several sketches list the same name, the first one is its container.
  const containerOf = (name: string) =>
    Object.keys(sketches).find((each) => sketches[each]?.contents?.includes(name));
  const scopes: Record<string, FocusScope> = {};
  const scopeIn = (name: string | undefined): FocusScope | null => {
    if (name === undefined) return null;
    // Each container's scope is kept, so the elements inside it share one object. Containers must
    // not contain each other, or this recursion would not end.
    scopes[name] ??= { parent: scopeIn(containerOf(name)), element: get(name) };
    return scopes[name];
  };

  for (const [id, sketch] of Object.entries(sketches)) {
    const { disableFocus, blockFocus, disabled, contents, isVacant = false } = sketch;
    const neighbours = Object.fromEntries(
      (["up", "down", "left", "right"] as const).flatMap((direction) => {
        const name = sketch[direction];
        if (name === undefined) return [];
        return [
          [
            NEIGHBOUR[direction],
            {
              // A name without a sketch reads as null here, whereas get throws.
              get current() {
                return elements[name] ?? null;
              },
            },
          ],
        ];
      }),
    );
    elements[id] = {
      props: { id, disableFocus, blockFocus, disabled, ...neighbours },
      get scope() {
        return scopeIn(containerOf(id));
      },
      // Without contents there is no entrance; an empty list still gives one, with no candidates.
      getEntrance: () =>
        contents && {
          getCandidates: () => contents.map(get),
          initialFocusDirection: "down",
        },
      isVacant: () => isVacant,
      onPress: note("press"),
      onPressIn: note("pressIn"),
      onPressOut: note("pressOut"),
      onLongPress: note("longPress"),
      onFocus: note("focus"),
      onBlur: note("blur"),
    };
  }
  return { get, log };
}
