/*
 * Puts a cell's row of buttons where the configuration wants it: on top, after the label it names,
 * or at the end if the name matches nothing. One function works on a flat list of labels, the
 * other on containers whose groups hold the labels. Neither changes the lists it is given.
 */
import type { ConfigurationValues } from "@sunvale/config/formats";
import type { CellElementSpec } from "@sunvale/rendering/cells/cellConfiguration";

const positionOf = (record: ConfigurationValues) => record.tv_buttons_container_position;

function insertAfter(
  items: CellElementSpec[],
  name: unknown,
  added: CellElementSpec,
): CellElementSpec[] | null {
  // Without the check for undefined, an unset position would match the first label that has no
  // name. Null tells the caller that nothing matched, so that it can choose the end.
  const index = items.findIndex((item) => item.name === name && name !== undefined);
  return index < 0 ? null : [...items.slice(0, index + 1), added, ...items.slice(index + 1)];
}

/** Inserts the buttons above all labels, below the one that the configuration names, or below all. */
export function insertButtonsBetweenLabels(
  record: ConfigurationValues,
  buttons: CellElementSpec | null,
  labels: CellElementSpec[],
): CellElementSpec[] {
  if (!buttons) return labels;
  const position = positionOf(record);
  if (position === "on_top") return [buttons, ...labels];
  return insertAfter(labels, position, buttons) ?? [...labels, buttons];
}

const withChildren = (parent: CellElementSpec, elements: CellElementSpec[]) => ({
  ...parent,
  elements,
});

/** The same for labels in groups, which are layers over the image. */
export function insertButtonsBetweenLabelContainers(
  record: ConfigurationValues,
  buttons: CellElementSpec | null,
  containers: CellElementSpec[],
): CellElementSpec[] {
  if (!buttons) return containers;
  const [first, ...rest] = containers;
  // With no container to hold them, the buttons become the only layer.
  if (!first) return [buttons];
  const position = positionOf(record);
  if (position === "on_top") {
    return [withChildren(first, [buttons, ...(first.elements ?? [])]), ...rest];
  }
  // The named label may be in any group of any container, so whether the end is needed is known
  // only after the whole mapping.
  let isPlaced = false;
  const placed = containers.map((container) =>
    withChildren(
      container,
      (container.elements ?? []).map((group) => {
        const elements = insertAfter(group.elements ?? [], position, buttons);
        isPlaced ||= elements !== null;
        return elements ? withChildren(group, elements) : group;
      }),
    ),
  );
  const last = containers.at(-1);
  // Buttons that found no label go after the last container's groups, beside them and not inside
  // one.
  if (isPlaced || !last) return placed;
  return [...containers.slice(0, -1), withChildren(last, [...(last.elements ?? []), buttons])];
}
