import { dequal } from "dequal";
import type { CellConfiguration, CellElementSpec } from "./cellConfiguration";

/** The tree with the known tree's own parts wherever both look the same. */
function share(tree: CellElementSpec, known: CellElementSpec | undefined): CellElementSpec {
  if (!known || dequal(tree, known)) return known ?? tree;
  const { elements } = tree;
  if (!Array.isArray(elements)) return tree;
  return { ...tree, elements: elements.map((part, index) => share(part, known.elements?.[index])) };
}

/** What a cell shows alike in several states is one part in all of them, so that a focus move draws only the rest. */
export function shareUnchangedParts({ content_types }: CellConfiguration): CellConfiguration {
  const shared = Object.entries(content_types).map(([type, { states }]) => {
    const plain = states.default ?? [];
    const trees = Object.entries(states).map(([state, trees]) => [
      state,
      trees.map((tree, index) => share(tree, plain[index])),
    ]);
    return [type, { states: Object.fromEntries(trees) }];
  });
  return { content_types: Object.fromEntries(shared) };
}
