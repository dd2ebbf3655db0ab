import { dequal } from "dequal";
import { StyleSheet } from "react-native";
import type { CellConfiguration, CellElementSpec } from "./cellConfiguration";
import { withFewLayers } from "./layers";
import { leanTree } from "./leanTree";

/** Uses the parts of a known tree wherever both trees are equal. */
function share(tree: CellElementSpec, known: CellElementSpec | undefined): CellElementSpec {
  if (!known || dequal(tree, known)) return known ?? tree;
  const { elements } = tree;
  if (!Array.isArray(elements)) return tree;
  return { ...tree, elements: elements.map((part, index) => share(part, known.elements?.[index])) };
}

const announced = new WeakSet<CellElementSpec>();

/** Registers styles with the toolkit, which then translates each of them only once and not for every cell. */
function announceStyles(part: CellElementSpec): void {
  if (announced.has(part)) return;
  announced.add(part);
  const { style, elements } = part;
  if (style) StyleSheet.create({ style });
  if (Array.isArray(elements)) elements.forEach(announceStyles);
}

/**
 * Cells use the same part in all states in which it looks the same, so that a focus move only draws the others again.
 */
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
