import { dequal } from "dequal";
import { StyleSheet } from "react-native";
import type { CellConfiguration, CellElementSpec } from "./cellConfiguration";
import { withFewLayers } from "./layers";
import { leanTree } from "./leanTree";

/** The tree with the known tree's own parts wherever both look the same. */
function share(tree: CellElementSpec, known: CellElementSpec | undefined): CellElementSpec {
  if (!known || dequal(tree, known)) return known ?? tree;
  const { elements } = tree;
  if (!Array.isArray(elements)) return tree;
  return { ...tree, elements: elements.map((part, index) => share(part, known.elements?.[index])) };
}

const announced = new WeakSet<CellElementSpec>();

/** The toolkit translates a style that it knows beforehand once, not for each cell that has it. */
function announceStyles(part: CellElementSpec): void {
  if (announced.has(part)) return;
  announced.add(part);
  const { style, elements } = part;
  if (style) StyleSheet.create({ style });
  if (Array.isArray(elements)) elements.forEach(announceStyles);
}

/** What a cell shows alike in several states is one part in all of them, so that a focus move draws only the rest. */
export function shareUnchangedParts({ content_types }: CellConfiguration): CellConfiguration {
  const shared = Object.entries(content_types).map(([type, { states }]) => {
    const drawn = Object.entries(states).map(
      ([state, trees]) => [state, withFewLayers(trees.map(leanTree))] as const,
    );
    const plain = drawn.find(([state]) => state === "default")?.[1] ?? [];
    const trees = drawn.map(([state, trees]) => [
      state,
      trees.map((tree, index) => {
        const part = share(tree, plain[index]);
        announceStyles(part);
        return part;
      }),
    ]);
    return [type, { states: Object.fromEntries(trees) }];
  });
  return { content_types: Object.fromEntries(shared) };
}
